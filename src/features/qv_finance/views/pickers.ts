import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { definePage } from 'qv_common/navigator/definePage'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { localized } from '../common/localized'
import { CoinBalance, coinInfoMap, requestSpotCurrencyList } from '../model/CoinBalance'
import { requestCrossLeverAccountList, requestIsolatedLeverAccountList } from '../model/margin'
import type { CoinOffer, CoinSearchProps } from './finance_search_page/FinanceCoinSearch'

// Each ends with what the user has picked, '' for all, or with nothing when they turn away.

const openCoinSearch = definePage('FinanceCoinSearch', () => import('./finance_search_page/FinanceCoinSearch'))

type Options = Omit<CoinSearchProps, 'coins' | 'close'>

/** One of some coins, which stand there with what the user has of them. */
export const chooseCoin = (coins: CoinSearchProps['coins'], options: Options = {}) =>
  openCoinSearch({ ...options, coins })

/** What is to be done with a coin, which the exchange may have closed for that. */
export type Moving = 'topUp' | 'withdrawal'
const movings = {
  topUp: { title: '充值', isOpen: 'isCanRecharge', paused: '$coin暂停充值', why: '$coin钱包维护中，暂停充值' },
  withdrawal: { title: '提现', isOpen: 'isCanWithdraw', paused: '$coin暂停提现', why: '$coin钱包维护中，暂停提现' },
} as const

export function tellPaused(coin: string, moving: Moving): void {
  const { paused, why } = movings[moving]
  void QVCommonHintDialog.show({ title: localized(paused, { $coin: coin }), content: localized(why, { $coin: coin }) })
}

async function spotCoins(): Promise<CoinOffer[] | undefined> {
  const coins = await requestSpotCurrencyList()
  return coins
    ?.filter(({ auditFundsType }) => !auditFundsType)
    .map((coin) => [coin.currencyType, CoinBalance.availableStr(coin), worthOf(coin)])
}

const worthOf = ({ available, coinInDQ, coinInUsdt }: CoinBalance) =>
  StringUtil.isZero(available) ? '' : `≈ ${fiatPrice({ lastRmb: coinInDQ, lastDollar: coinInUsdt })}`

/** A coin of the spot account, and one that is open for what the user wants to do with it. */
export function chooseSpotCoin(moving?: Moving, options?: Options): Promise<string | undefined> {
  if (!moving) return chooseCoin(spotCoins, options)
  return chooseCoin(spotCoins, {
    ...options,
    title: localized(movings[moving].title),
    refuses(coin) {
      const isClosed = !coinInfoMap.get(coin.toUpperCase())?.[movings[moving].isOpen]
      if (isClosed) tellPaused(coin, moving)
      return isClosed
    },
    onFiat: () => void QVModuleService.pushPage('qv_otc', 'FinanceFiatCombination', { isBuy: moving === 'topUp' }),
  })
}

/** One that the cross account can hold. */
export const chooseMarginCoin = (options?: Options) =>
  chooseCoin(
    async () =>
      (await requestCrossLeverAccountList())?.map(({ key, amount, amountToCny }) => [
        key,
        amount,
        StringUtil.isZero(amount) ? '' : `≈ ￥${amountToCny}`,
      ]),
    options,
  )

/** A pair that may have an isolated account, such as BTC/USDT. */
export const chooseMarginPair = (options?: Options) =>
  chooseCoin(
    async () => (await requestIsolatedLeverAccountList())?.map((pair) => [`${pair.cShowName}/${pair.fShowName}`, '']),
    options,
  )
