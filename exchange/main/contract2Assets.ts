import type { Method } from '../call'
import { transferDigits } from '../shared/contractArea'
import { isAbove } from '../world/Ledger'
import { Refused } from '../world/Refused'
import { readNumber } from '../world/readNumber'

/** Moves USDT from the second contract's account to spot (type 1), or the other way (0). */
export const transfer: Method = (call) => {
  const { userId } = call.user
  const { ledger, second } = call.world
  const amount = readNumber(call.need('amount'), transferDigits(call.world, 'USDT'))
  const isOut = call.need('type', '0', '1') === '1'
  // Open positions may need what is free.
  if (isOut && isAbove(amount, second.purse.spare(userId, 'second contract', 'USDT')))
    throw new Refused('2002', { zh: '可划转USDT不足', en: 'So much USDT can not be moved now' })
  ledger.transfer(userId, isOut ? 'second contract' : 'spot', isOut ? 'spot' : 'second contract', 'USDT', amount)
  call.message = { zh: '划转成功', en: 'Transferred' }
}
