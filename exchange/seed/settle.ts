import type { User } from '../world/users'
import type { World } from '../world/World'
import { fillAccounts } from './balances'
import { holdContracts, tradeContracts } from './pastContracts'
import { borrowAndLose, liveLoans } from './pastLoans'
import { liveOrders } from './pastOrders'
import { signInBefore } from './pastSignIns'
import { knownPeople } from './people'
import { madeUp } from './spotMarkets'

/** Gives a new world its people, with what they own and what they have done so far. */
export function settle(world: World): void {
  const { people, ledger, favourites } = world
  const users = knownPeople(world.now()).map(([name, about]) => {
    const user = people.add({ userName: `${name}@example.com`, nickName: name, ...about })
    fillAccounts(ledger, user)
    signInBefore(people, user, world.now(), name === 'full' ? 45 : 1)
    return [name, user] as const
  })
  const { full, margin, busy3, contest } = Object.fromEntries(users) as Record<
    'full' | 'margin' | 'busy3' | 'contest',
    User
  >

  liveOrders(world, full.userId)
  liveLoans(world, full.userId)
  tradeContracts(world, full.userId)
  holdContracts(world, full.userId)
  fillAccounts(ledger, full)
  borrowAndLose(world, margin.userId)
  world.contest.enter(contest.userId)

  for (const name of ['BTC_USDT', 'QV_DQ', 'ETH_USDT']) favourites.add(full.userId, 'spot', name)
  favourites.add(full.userId, 'usdt', 'BTC_USDT')
  // As many as the client allows.
  for (let i = 1; i <= 40; i++) favourites.add(busy3.userId, 'spot', `${madeUp(i)}_USDT`)
  for (const coin of ['BTC', 'ETH']) favourites.add(busy3.userId, 'usdt', `${coin}_USDT`)
}
