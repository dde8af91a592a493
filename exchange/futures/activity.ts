import type { Method } from '../call'
import { address } from '../shared/addresses'
import { contractUser } from '../shared/contractUser'

/** A ticket for the trading competition. */
export const buyTicket: Method = (call) => {
  call.world.contest.enter(contractUser(call).userId)
  call.message = { zh: '入场成功', en: 'You are in' }
}

/** Where the ranking of the competition stands. */
export const rankH5Addr: Method = () => address('www', '/ranking')
