import { day } from '../world/Clock'
import type { User } from '../world/users'
import type { World } from '../world/World'
import { fillAccounts } from './balances'
import { runBots } from './bots'
import { openOtc } from './otc'
import { holdContracts, tradeContracts } from './pastContracts'
import { borrowAndLose, liveLoans } from './pastLoans'
import { liveMoney, saveAddresses } from './pastMoney'
import { liveOrders } from './pastOrders'
import { livePledges, liveSavings } from './pastPledges'
import { signInBefore } from './pastSignIns'
import { knownPeople } from './people'
import { madeUp } from './spotMarkets'
import { talk } from './talks'

/** Gives a new world its people, with what they own and what they have done so far. */
export function settle(world: World): void {
  const { people, ledger, favourites, clock } = world
  // Before all that is told of their past.
  const start = clock.now - 90 * day
  const users = knownPeople(world.now()).map(([name, about]) => {
    const user = people.add({ userName: `${name}@example.com`, nickName: name, ...about })
    fillAccounts(ledger, user, start)
    signInBefore(people, user, world.now(), name === 'full' ? 45 : 1)
    return [name, user] as const
  })
  const known = Object.fromEntries(users)
  const { full, margin, busy3, contest, white } = known as Record<
    'full' | 'margin' | 'busy3' | 'contest' | 'white',
    User
  >

  liveMoney(world, full.userId)
  saveAddresses(world, [full, white])
  liveOrders(world, full.userId)
  liveLoans(world, full.userId)
  livePledges(world, full.userId)
  liveSavings(world, full.userId)
  tradeContracts(world, full.userId)
  holdContracts(world, full.userId)
  runBots(world, full.userId)
  openOtc(world, known)
  fillAccounts(ledger, full, start)
  borrowAndLose(world, margin.userId)
  world.contest.enter(contest.userId)

  for (const name of ['BTC_USDT', 'QV_DQ', 'ETH_USDT']) favourites.add(full.userId, 'spot', name)
  favourites.add(full.userId, 'usdt', 'BTC_USDT')
  // As many as the client allows.
  for (let i = 1; i <= 40; i++) favourites.add(busy3.userId, 'spot', `${madeUp(i)}_USDT`)
  for (const coin of ['BTC', 'ETH']) favourites.add(busy3.userId, 'usdt', `${coin}_USDT`)
  talk(world)
}
