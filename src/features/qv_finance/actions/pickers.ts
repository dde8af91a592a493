import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { definePage } from 'qv_common/navigator/definePage'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVOTC } from 'qv_otc/QVOTC'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { localized } from '../assets/localized'
import { CoinBalance, coinInfoMap, lacksCoins, requestSpotCurrencyList } from '../calls/CoinBalance'
import { lacksPairs, requestCrossLeverAccountList, requestIsolatedLeverAccountList } from '../calls/margin'
import { amountStr, requestProductList } from '../calls/product'
import { askCoinsAhead } from '../calls/withdrawal'
import type { CoinOffer, CoinSearchProps } from '../pages/coinSearch/FinanceCoinSearch'

// Each ends with what the user has picked, '' for all, or with nothing when they turn away.

const openCoinSearch = definePage('FinanceCoinSearch', () => import('../pages/coinSearch/FinanceCoinSearch'))

type Options = Omit<CoinSearchProps, 'coins' | 'close'>

/** One of some coins, which stand there with what the user has of them. */
export const chooseCoin = (coins: CoinSearchProps['coins'], options: Options = {}) =>
  openCoinSearch({ ...options, coins })

/** What was picked: its name, and what is known of it; '' alone for all of them. */
interface Picked<T> {
  name: string
  model?: T
}

async function chooseRow<T>(
  load: () => Promise<readonly T[] | undefined>,
  offer: (row: T) => CoinOffer,
  options?: Options,
): Promise<Picked<T> | undefined> {
  let models = new Map<string, T>()
  const coins = async () => {
    const rows = await load()
    models = new Map(rows?.map((row) => [offer(row)[0], row]))
    return rows?.map(offer)
  }
  const name = await chooseCoin(coins, options)
  return name === undefined ? undefined : { name, model: models.get(name) }
}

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

/** Tokens that are looked into can neither be deposited nor moved. */
const spotCoins = async () => (await requestSpotCurrencyList())?.filter(({ auditFundsType }) => !auditFundsType)

function spotOffer(coin: CoinBalance): CoinOffer {
  const available = CoinBalance.availableStr(coin)
  if (StringUtil.isZero(available)) return [coin.currencyType, available]
  const worth = `≈ ${fiatPrice({ lastRmb: coin.coinInDQ, lastDollar: coin.coinInUsdt })}`
  return [coin.currencyType, available, `${localized('总计')} ${CoinBalance.totalAssetStr(coin)}`, worth]
}

/** A coin of the spot account, and one that is open for what the user wants to do with it. */
export function chooseSpotBalance(moving?: Moving, options?: Options): Promise<Picked<CoinBalance> | undefined> {
  if (moving) askCoinsAhead()
  return chooseRow(spotCoins, spotOffer, {
    ...options,
    isPart: lacksCoins,
    title: moving && localized(movings[moving].title),
    refuses(coin) {
      const isClosed = !!moving && !coinInfoMap.get(coin.toUpperCase())?.[movings[moving].isOpen]
      if (isClosed) tellPaused(coin, moving)
      return isClosed
    },
    onFiat: () => void QVModuleService.pages<QVOTC>('qv_otc')?.FinanceFiatCombination({ isBuy: moving === 'topUp' }),
  })
}

export const chooseSpotCoin = async (...choice: Parameters<typeof chooseSpotBalance>): Promise<string | undefined> =>
  (await chooseSpotBalance(...choice))?.name

/** One that the cross account can hold. */
export const chooseMarginCoin = (options?: Options) =>
  chooseRow(
    requestCrossLeverAccountList,
    ({ key, amount, amountToCny }) => (StringUtil.isZero(amount) ? [key, amount] : [key, amount, `≈ ￥${amountToCny}`]),
    options,
  )

/** A pair that may have an isolated account, such as BTC/USDT. */
export const chooseMarginPair = (options?: Options) =>
  chooseRow(requestIsolatedLeverAccountList, ({ cShowName, fShowName }) => [`${cShowName}/${fShowName}`, ''], {
    ...options,
    isPart: lacksPairs,
  })

/** A coin that earns interest. */
export const chooseProduct = (options?: Options) =>
  chooseRow(requestProductList, (product) => [product.coinName.toUpperCase(), amountStr(product)], options)
