import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { isSame } from 'qv_common/utils/isSame'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { images } from '../../assets/images'
import type { localized } from '../../assets/localized'
import { isPair, requestCrossLeverAccountList, requestLeverFunds } from '../../calls/margin'
import { openLeverRecords } from '../../openPages'

export type TransferAccountType =
  'crossLeverAccount' | 'isolatedLeverAccount' | 'usdFuturesAccount' | 'diffAccount' | 'coinFuturesAccount'

/** How much there is of each coin, by its name in capitals. */
export type Amounts = Readonly<Record<string, string>>

/** The account at the other end of a transfer from or to the spot account. */
export interface TransferAccount {
  type: TransferAccountType
  name: Parameters<typeof localized>[0]
  icon: keyof typeof images
  /** BTC/USDT of an isolated margin account. */
  pair?: string
  /** What may leave it; nothing on a failure. What is no number isn't known. */
  load(): Promise<Amounts | undefined>
  /** The same of coins that few have, and that have an account of their own: nobody need wait for it. */
  loadRest?(): Promise<Amounts | undefined>
  /** Without it nothing can be moved. */
  send?(toSpot: boolean, coin: string, amount: string): Promise<Outcome>
  /** How many fraction digits its amounts of a coin have, if it has a rule of its own; nothing while that isn't known. */
  decimalsOf?(coin: string): Promise<number | undefined>
  /** Opens the records of its transfers. */
  openRecords?(coin: string): void
  /** The page closes by itself after an answer. */
  isQuick?: boolean
}

export const byCoin = <T>(rows: readonly T[], read: (row: T) => [coin: string, amount: string]) =>
  Object.fromEntries(rows.map((row) => read(row)).map(([coin, amount]) => [coin.toUpperCase(), amount]))

const cross = (): TransferAccount => ({
  type: 'crossLeverAccount',
  name: '全仓杠杆账户',
  icon: 'cross_lever_icon.png',
  async load() {
    const coins = await requestCrossLeverAccountList()
    return coins && byCoin(coins, ({ key, canTransferOut }) => [key, canTransferOut])
  },
  send: (toSpot, coin, amount) => moveMoney('cross', toSpot ? 'doTransferOut' : 'doTransferIn', { amount, coin }),
  openRecords: () => void openLeverRecords({ isIsolated: false, type: 'transfer' }),
})

const isolated = (coin: string, quote: string): TransferAccount => ({
  type: 'isolatedLeverAccount',
  name: '逐仓杠杆账户',
  icon: 'isolated_lever_icon.png',
  pair: `${coin}/${quote}`,
  async load() {
    const accounts = await requestLeverFunds()
    const own = accounts?.find((account) => isPair(account, coin, quote))
    // An account that was never used has no row.
    const sides = [
      [coin, own?.couldTransferOutCoin ?? '0'],
      [quote, own?.couldTransferOutFiat ?? '0'],
    ] as const
    return accounts && byCoin(sides, ([name, amount]) => [name, amount])
  },
  send: (toSpot, moved, amount) =>
    moveMoney('vip', toSpot ? 'doTransferOutLever' : 'doTransferInLever', {
      marketName: `${coin}${quote}`,
      amount,
      coin: moved,
    }),
  openRecords: () => void openLeverRecords({ isIsolated: true, type: 'transfer' }),
})

const futures = () => QVModuleService.use<QvFutures>('qv_futures')

async function contractDecimals(coin: string): Promise<number | undefined> {
  let coins = await futures()?.getLocalCurrencytList()
  if (!coins?.length) {
    // After failures the contracts' own next try may be a minute away.
    await futures()?.getCurrencyList(1, 'usdt')
    coins = await futures()?.getLocalCurrencytList()
  }
  // One that isn't in the list has no rule.
  return coins?.length ? (coins.find(({ showName }) => isSame(showName, coin))?.unitDecimal ?? 8) : undefined
}

/** The market whose records hold a coin's transfers. */
function recordsOf(currencyName: string) {
  if (FuturesAssetsModel.isDemo({ currencyName }))
    return { futuresAccountType: '1', currency: 'KBTC', exchange: 'KUSD', currencyType: '' }
  return currencyName === 'DQ'
    ? { futuresAccountType: '2', currency: 'ETH', exchange: 'DQ', currencyType: 'dq' }
    : { futuresAccountType: '1', currency: 'ETH', exchange: 'USDT', currencyType: 'usdt' }
}

const futuresAmounts = async (area: 'U' | 'DQ'): Promise<Amounts | undefined> => {
  const rows = await futures()?.requestBalance(area)
  return rows && byCoin(rows, ({ currencyName, allowTransferOutAmount }) => [currencyName, allowTransferOutAmount])
}

const usdFutures = (): TransferAccount => ({
  type: 'usdFuturesAccount',
  name: '合约账户',
  icon: 'contract_icon.png',
  isQuick: true,
  // Contracts are paid in USDT or in DQ. Each has an account of its own, and the coin says which is meant.
  async load() {
    const inUsdt = await futuresAmounts('U')
    return inUsdt && { ...inUsdt, DQ: '--' }
  },
  loadRest: () => futuresAmounts('DQ'),
  // Mind the types: here 0 goes to the spot account, in the second contract 1 does.
  send: (toSpot, currency, amount) =>
    moveMoney('contractAssets', 'assetTransfer', { amount, currency, type: toSpot ? '0' : '1' }),
  decimalsOf: contractDecimals,
  openRecords: (coin) =>
    void QVModuleService.pages<QvFutures>('qv_futures')?.FuturesHistoryPage({ tabIndex: 5, ...recordsOf(coin) }),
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
  openRecords: () => void QVModuleService.pages<QvDiff>('qv_diff')?.DiffHistoryPage({ tabIndex: 5 }),
})

/** Not open for transfers yet: the page says so much, and offers the other accounts. */
const coinFutures = (): TransferAccount => ({
  type: 'coinFuturesAccount',
  name: '币本位合约账户',
  icon: 'contract_icon.png',
  load: async () => ({}),
})

export const transferAccounts = {
  crossLeverAccount: cross,
  isolatedLeverAccount: isolated,
  usdFuturesAccount: usdFutures,
  diffAccount: diff,
  coinFuturesAccount: coinFutures,
}
