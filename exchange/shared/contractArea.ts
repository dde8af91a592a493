import type { Call } from '../call'
import type { ContractMarket } from '../world/ContractMarket'
import type { Contracts } from '../world/contracts/Contracts'
import type { Stake } from '../world/contracts/Stake'
import type { Account } from '../world/Ledger'
import { Refused } from '../world/Refused'
import type { World } from '../world/World'
import { contractMarket } from './contractMarket'
import { contractUser } from './contractUser'

/** What a call of the futures API trades with: without an area it means the competition. */
export const contractsOf = ({ world, area }: Call): Contracts => (area ? world.futures : world.contest.contracts)

/** The account that a call means by its type. */
export const contractAccount = (call: Call): Account => {
  const type = call.need('futuresAccountType', '1', '2', '3')
  return call.area ? `futures ${type as '1'}` : 'futures competition'
}

/** The coins with which an account can trade. */
export const contractCoins = ({ contractMarkets }: World, account: Account): string[] =>
  [...contractMarkets.values()]
    .filter(({ contractType }) => account === `futures ${contractType}`)
    .flatMap(({ quote, marginCoins }) => [quote, ...(marginCoins?.split(',') ?? [])])

/** How many fraction digits an amount may have that comes to a contract account, or leaves it. */
export const transferDigits = ({ coins }: World, coin: string): number => coins.get(coin)?.digits ?? 8

/** Whether a market is traded where the call goes. The competition is held in the markets of the USDT area. */
export const isInArea = ({ area }: Call, market: ContractMarket): boolean => market.area === (area || 'usdt')

/** The market that a call names by its symbol or its id. Some are only for those on the white list. */
export function tradedMarket(call: Call): ContractMarket {
  const { world, values } = call
  const byId = [...world.contractMarkets.values()].find(({ id }) => id === values.marketId)
  const market = values.symbol || !byId ? contractMarket(call) : byId
  if (isInArea(call, market) && (!market.onlyWhitelistVisible || contractUser(call).isWhite)) return market
  throw new Refused('10002', { zh: `没有${market.symbol}市场`, en: `There is no market ${market.symbol}` })
}

/** What the user has in that market. */
export const stakeOf = (call: Call): Stake => contractsOf(call).stake(contractUser(call).userId, tradedMarket(call))

export const openMarket = (market: ContractMarket): ContractMarket => {
  if (market.isOpen) return market
  throw new Refused('10024', { zh: '该市场已停止交易', en: 'The market is closed' })
}
