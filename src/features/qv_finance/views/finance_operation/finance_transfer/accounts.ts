import { listOf, or, record, text } from 'platform/read'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { images } from '../../../assets/images'
import type { localized } from '../../../common/localized'

export type TransferAccountType = 'crossLeverAccount' | 'isolatedLeverAccount' | 'usdFuturesAccount' | 'diffAccount'

/** How much there is of each coin. */
export type Amounts = Readonly<Record<string, string>>

/** The account at the other end of a transfer from or to the spot account. */
export interface TransferAccount {
  type: TransferAccountType
  name: Parameters<typeof localized>[0]
  icon: keyof typeof images
  /** BTC/USDT of an isolated margin account. */
  pair?: string
  /** What may leave it; nothing on a failure. */
  load(): Promise<Amounts | undefined>
  send(toSpot: boolean, coin: string, amount: string): Promise<Outcome>
  /** How many fraction digits its amounts of a coin have, if it has a rule of its own. */
  decimalsOf?(coin: string): Promise<number | undefined>
  /** Opens the records of its transfers. */
  openRecords?(): void
  /** The page closes by itself after an answer. */
  isQuick?: boolean
}

const byCoin = <T>(rows: readonly T[] | undefined, read: (row: T) => [coin: string, amount: string]) =>
  rows && Object.fromEntries(rows.map((row) => read(row)).map(([coin, amount]) => [coin.toUpperCase(), amount]))

const crossAccount = record({ list: or(listOf(record({ key: text, canTransferOut: text })), []) })

const cross = (): TransferAccount => ({
  type: 'crossLeverAccount',
  name: '全仓杠杆账户',
  icon: 'cross_lever_icon.png',
  async load() {
    const account = await General.ask('cross', 'assets', {}, crossAccount)
    return byCoin(account?.list, ({ key, canTransferOut }) => [key, canTransferOut])
  },
  send: (toSpot, coin, amount) => moveMoney('cross', toSpot ? 'doTransferOut' : 'doTransferIn', { amount, coin }),
})

const pairs = record({
  levers: listOf(record({ cShowName: text, fShowName: text, couldTransferOutCoin: text, couldTransferOutFiat: text })),
})

const isolated = (coin: string, quote: string): TransferAccount => ({
  type: 'isolatedLeverAccount',
  name: '逐仓杠杆账户',
  icon: 'isolated_lever_icon.png',
  pair: `${coin}/${quote}`,
  async load() {
    const accounts = await General.ask('vip', 'getLeverFunds', {}, pairs)
    const own = accounts?.levers.find(({ cShowName, fShowName }) => cShowName === coin && fShowName === quote)
    // An account that was never used has no row.
    return accounts && { [coin]: own?.couldTransferOutCoin ?? '0', [quote]: own?.couldTransferOutFiat ?? '0' }
  },
  send: (toSpot, moved, amount) =>
    moveMoney('vip', toSpot ? 'doTransferOutLever' : 'doTransferInLever', {
      marketName: `${coin}${quote}`,
      amount,
      coin: moved,
    }),
})

const futures = () => QVModuleService.use<QvFutures>('qv_futures')

async function contractDecimals(coin: string): Promise<number | undefined> {
  return (await futures()?.getCurrencyDataForCoinName(coin))?.unitDecimal
}

const usdFutures = (): TransferAccount => ({
  type: 'usdFuturesAccount',
  name: '合约账户',
  icon: 'contract_icon.png',
  isQuick: true,
  async load() {
    const coins = await futures()?.requestBalance()
    return byCoin(coins, ({ currencyName, allowTransferOutAmount }) => [currencyName, allowTransferOutAmount])
  },
  // Mind the types: here 0 goes to the spot account, in the second contract 1 does.
  send: (toSpot, currency, amount) =>
    moveMoney('contractAssets', 'assetTransfer', { amount, currency, type: toSpot ? '0' : '1' }),
  decimalsOf: contractDecimals,
  openRecords: () =>
    void QVModuleService.pushPage('qv_futures', 'FuturesHistoryPage', {
      tabIndex: 5,
      futuresAccountType: '1',
      currency: 'ETH',
      exchange: 'USDT',
      currencyType: 'usdt',
    }),
})

const diff = (): TransferAccount => ({
  type: 'diffAccount',
  name: '差价合约账户',
  icon: 'contract_icon.png',
  isQuick: true,
  // It holds nothing but USDT, and its transfers name no coin.
  async load() {
    const balance = await QVModuleService.use<QvDiff>('qv_diff')?.requestBalance()
    return balance === undefined ? undefined : { USDT: balance }
  },
  send: (toSpot, _coin, amount) => moveMoney('contract2Assets', 'transfer', { amount, type: toSpot ? '1' : '0' }),
  decimalsOf: contractDecimals,
  openRecords: () => void QVModuleService.pushPage('qv_diff', 'DiffHistoryPage', { tabIndex: 5 }),
})

export const transferAccounts = {
  crossLeverAccount: cross,
  isolatedLeverAccount: isolated,
  usdFuturesAccount: usdFutures,
  diffAccount: diff,
}
