import type { Method } from '../call'
import { contractCoins, transferDigits } from '../shared/contractArea'
import { contractUser } from '../shared/contractUser'
import { assetRow, isPlayMoney } from '../world/contracts/rows'
import { decimal, isAbove } from '../world/Ledger'
import { Refused } from '../world/Refused'
import { readNumber } from '../world/readNumber'

const accounts = ['futures 1', 'futures 2'] as const

/** Moves a coin from a contract account to spot (type 0), or the other way (1). The coin tells which account is meant. */
export const assetTransfer: Method = (call) => {
  const { userId } = contractUser(call)
  const { world } = call
  const coin = call.need('currency').toUpperCase()
  const isOut = call.need('type', '0', '1') === '0'
  const account = accounts.find((one) => contractCoins(world, one).includes(coin))
  if (!account || isPlayMoney(coin))
    throw new Refused('2003', { zh: `不能划转${coin}`, en: `${coin} can not be transferred` })
  const amount = readNumber(call.need('amount'), transferDigits(world, coin))
  // Open positions may need what is free.
  if (isOut && isAbove(amount, decimal(assetRow(world.futures, userId, account, coin).allowTransferOutAmount)))
    throw new Refused('2002', { zh: `可划转${coin}不足`, en: `So much ${coin} can not be moved now` })
  world.ledger.transfer(userId, isOut ? account : 'spot', isOut ? 'spot' : account, coin, amount)
  call.message = { zh: '划转成功', en: 'Transferred' }
}
