import { PageState } from 'platform/PageState'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import { ask } from '../../actions/alerts'
import { tradeOn } from '../../actions/tradeOn'
import type { Wallet } from '../../actions/wallet'
import { localized } from '../../assets/localized'
import { findPair } from '../../calls/markets'
import { findAds } from '../../calls/offers'
import { hasAdvancedAuthen, requestUserDetail } from '../../calls/people'
import { OTCFormatter } from '../../model/OTCFormatter'
import type { QVOtcHomeTransPairs, Side } from '../../model/OtcMarkets'
import type { QVOtcAdItem } from '../../model/QVOtcAdItem'
import { openHomePage } from '../../openPages'
import { payWays } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { offerVerification } from '../market/tradeExpress'

export const verbs = { buy: 'shortcut.topUp', sell: 'shortcut.withdrawal' } as const

/** Buying or selling USDT for yuan with the best offer, without looking at any. */
export class FinanceFiatState extends PageState {
  /** In the order of the tabs: the user came for the first one. */
  readonly sides: readonly [Side, Side]
  readonly tabs = new TabController()
  readonly amount = new TextController()
  /** The amount is yuan; otherwise it is USDT. */
  isMoney = true
  chosenPayWay?: number = undefined
  wallet: Wallet = '0'
  /** The hint on how it works shows all of its text. */
  isHintOpen = false
  readonly #order = new Attempt()

  constructor({ isBuy }: { isBuy: boolean }) {
    super()
    this.sides = isBuy ? ['buy', 'sell'] : ['sell', 'buy']
  }

  override initState(): void {
    payWays.loadFor(this)
  }

  get side(): Side {
    return this.sides[this.tabs.index] ?? this.sides[0]
  }
  get unit(): string {
    return this.isMoney ? 'CNY' : 'USDT'
  }
  /** At first the usual one of the side that the user came for; nothing where it is unknown. */
  get payWay(): number | undefined {
    const usual = this.sides[0] === 'buy' ? 1 : 3
    return this.chosenPayWay ?? payWays.items.find(({ accountType }) => accountType === usual)?.accountType
  }

  /** Changes what the amount is. */
  turn(isMoney: boolean): void {
    this.isMoney = isMoney
    this.amount.text = ''
  }

  /** Goes on to an order, once at a time. */
  readonly submit = (): Promise<void> => this.#order.run(() => this.placeOrder())

  private async placeOrder(): Promise<void> {
    const { side, payWay, isMoney, wallet } = this
    const { text } = this.amount
    const isHere = stillHere()
    // Who leaves while it is looked up, or turns to the other side, doesn't want it any longer.
    const isWanted = () => this.mounted && isHere() && this.side === side
    const detail = payWay === undefined ? undefined : await requestUserDetail({ showLoading: true })
    if (payWay === undefined || !detail || !isWanted()) return
    if (!hasAdvancedAuthen(detail)) return offerVerification()
    if (!(Number(text) >= 1e-8)) {
      const values = { '${option}': localized(verbs[side]), '${type}': localized('shortcut.typeAmount') }
      CommonToast.show(localized('shortcut.inputEmptyHint', values))
      return
    }
    const ads = await findAds({ side, payWay, marketName: 'USDT/CNY' })
    if (!ads || !isWanted()) return
    const [ad] = ads
    if (!ad) return searchByHand()
    const pair = await findPair(ad)
    if (!pair || (side === 'sell' && (await this.isTooMuch(ad, pair, { text, isMoney })))) return
    if (!isWanted()) return
    const amount = StringUtil.cutTo(text, isMoney ? pair.totalMoneyPrecision : pair.numberBixDian)
    const others = ads.length > 1 ? ads.slice(0, 3) : []
    await tradeOn(ad, pair, { payWay, isMoney, amount, others, wallet, channel: 1 })
  }

  /** Says so when the user has less than that. Where nobody knows, the checks before the order decide. */
  private async isTooMuch(
    ad: QVOtcAdItem,
    pair: QVOtcHomeTransPairs,
    { text, isMoney }: { text: string; isMoney: boolean },
  ): Promise<boolean> {
    const session = otcSession()
    const coins = isMoney ? StringUtil.divideDecStr(text, ad.price) : text
    if (!(await withLoading(true, () => session.getUserAssets()))) return false
    const available = session.balanceOf(pair.currencyType)
    if (!StringUtil.greaterThanDecStr(coins, available)) return false
    const values = {
      '${balance}': OTCFormatter.substring(available, pair.numberBixDian) ?? '0',
      '${unit}': pair.currencyType,
    }
    CommonToast.show(localized('shortcut.inputOverBalanceHint', values))
    return true
  }
}

/** Nobody fits: the user may look through the offers. */
async function searchByHand(): Promise<void> {
  if (await ask(localized('shortcut.adListEmptyHint'), localized('shortcut.manuallySearch')))
    void openHomePage({ tradingArea: '1', side: 'buy', coin: 'DQ' })
}
