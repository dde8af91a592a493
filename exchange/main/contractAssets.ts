import type { Method } from '../call'
import { contractCoins } from '../shared/contractArea'
import { contractUser } from '../shared/contractUser'
import { assetRow, isPlayMoney } from '../world/contracts/rows'
import { decimal, isAbove } from '../world/Ledger'
import { Refused } from '../world/Refused'
import { readNumber } from '../world/readNumber'

/** Moves a coin from the USDT futures account to spot (type 0), or the other way (1). */
export const assetTransfer: Method = (call) => {
  const { userId } = contractUser(call)
  const { ledger, futures } = call.world
  const coin = call.need('currency').toUpperCase()
  const amount = readNumber(call.need('amount'), 8)
  const isOut = call.need('type', '0', '1') === '0'
  if (isPlayMoney(coin) || !contractCoins(call.world, 'futures 1').includes(coin))
    throw new Refused('2003', { zh: `不能划转${coin}`, en: `${coin} can not be transferred` })
  // Open positions may need what is free.
  if (isOut && isAbove(amount, decimal(assetRow(futures, userId, 'futures 1', coin).allowTransferOutAmount)))
    throw new Refused('2002', { zh: `可划转${coin}不足`, en: `So much ${coin} can not be moved now` })
  ledger.transfer(userId, isOut ? 'futures 1' : 'spot', isOut ? 'spot' : 'futures 1', coin, amount)
  call.message = { zh: '划转成功', en: 'Transferred' }
}
