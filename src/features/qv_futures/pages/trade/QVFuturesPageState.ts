import { reaction } from 'mobx'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { OrderTaps } from 'qv_trade_base/utils/OrderTaps'
import { getWhiteList } from '../../calls/FuturesConfigRemoteService'
import type { AreaType } from '../../model/areas'
import type { EntrustListType, EntrustOrderType, FuturesEntrustType, MarketPriceType } from '../../model/constant'
import { futuresEventBus, PushRefreshRecordEvent } from '../../stores/events'
import { ContractAgreement } from './agreement'
import type { ContractFamily } from './ContractFamily'
import { askAnew, changeMarket, changeTradeType, changeUser } from './changes'
import { followMarket } from './followMarket'
import { disarm, keepDigits, keepWithinLimit } from './input'
import { keepLook } from './marketLook'
import type { QVFuturesMarket } from './QVFuturesMarket'

/** One of the form's order buttons: it buys or sells, and in hedge mode opens or closes. */
export interface OrderButton {
  isLong: boolean
  isOpen: boolean
}

/** The trading page of either contract family. The modules beside this one work on it. */
export class QVFuturesPageState extends BasePageState {
  readonly routeName: string
  readonly family: ContractFamily
  readonly taps = new OrderTaps()
  readonly agreement = new ContractAgreement()
  /** The areas that the user can change between: that of USDT, and those to which something has led here. */
  areaTypeList: readonly AreaType[]
  isBuy: boolean
  entrustType: FuturesEntrustType = 'market'
  marketPriceType: MarketPriceType = 'market'
  /** In one-way mode: the order may only make the position smaller. */
  onlyReduce = false
  entrustListType: EntrustListType
  entrustOrderType: EntrustOrderType = 'all'
  /** The amount is one of the base coin, and not a value in the quote coin. */
  isAmountUseCurrency = false
  /** When the last order was sent, or the page opened. */
  lastClickTime = Date.now()
  /** The user sees the markets that are hidden from others. */
  isWhiteList = false
  /** The market last asked for: looking it up takes a moment, and only the last one counts. */
  wanted?: object = undefined

  constructor(public market: QVFuturesMarket) {
    super()
    const { family } = market
    this.family = family
    this.routeName = family.routeName
    this.areaTypeList = [...new Set<AreaType>(['U', market.areaType])]
    this.isBuy = family.provider.tradeType === 'buy'
    this.entrustListType = family.isPerpetual ? 'entrust' : 'positions'
  }

  /** The exchange can't be reached: what is shown grows old. */
  get isOffline(): boolean {
    return this.market.book.isLost
  }
  /** It is seen, and no sheet lies over it. */
  get isFree(): boolean {
    return this.visible && QVNavigator.free.at(-1)?.isPage !== false
  }
  /** The second contract knows no other mode. */
  get isOneWay(): boolean {
    return !this.family.isPerpetual || this.market.account.isOneWay
  }

  /** In one-way mode: the order can only make the position smaller. */
  get isReducing(): boolean {
    return this.family.isPerpetual && this.isOneWay && this.onlyReduce
  }
  /** The form closes positions, and opens none. */
  get isClosing(): boolean {
    return this.isReducing || (!this.isOneWay && !this.isBuy)
  }
  /** One to buy or to sell; in hedge mode one for each side, to open positions or to close them. */
  get buttons(): readonly OrderButton[] {
    const { isBuy, isOneWay } = this
    if (isOneWay) return [{ isLong: isBuy, isOpen: true }]
    return [isBuy, !isBuy].map((isLong) => ({ isLong, isOpen: isBuy }))
  }

  override initState(): void {
    const user = () => QVUserInfoManager.sharedInstance.userId
    this.whileVisible(
      () => [QVUserInfoManager.sharedInstance.isLogin],
      (isLogin) => void (isLogin && this.family.isPerpetual && this.reloadWhiteList()),
    )
    followMarket(this)
    this.family.followAccount(this)
    if (this.family.isPerpetual) {
      this.whileVisible(
        () => [user()],
        (userId) => void (userId && this.agreement.check(() => this.isFree)),
      )
      this.whileVisible(
        () => [this.market, this.market.account],
        (market, account) => () => keepLook(market, account),
      )
    }
    keepDigits(this)
    keepWithinLimit(this)
    this.whileVisible(
      () => [],
      () => () => disarm(this),
    )
    this.own(reaction(user, (_, before) => changeUser(this, before)))
    this.own(
      reaction(
        () => this.market.account.terms,
        () => askAnew(this),
      ),
    )
    this.own(futuresEventBus.on(PushRefreshRecordEvent, () => void this.market.renew()))
    const { provider } = this.family
    provider.livePage = {
      changeMarket: (symbol, area) => void changeMarket(this, symbol, area),
      changeTradeType: (isBuy) => changeTradeType(this, isBuy),
      showPositions: () => {
        this.entrustListType = 'positions'
      },
    }
    this.own(() => {
      provider.livePage = undefined
    })
  }

  /** Ends when all answers are there, and tells whether the market's came. */
  async reloadAllData(): Promise<boolean> {
    const { market, family } = this
    const [hasBook] = await Promise.all([market.book.load(), market.source.prices.reload(), family.reload(market)])
    return hasBook
  }

  private async reloadWhiteList(): Promise<void> {
    this.isWhiteList = (await getWhiteList()) ?? false
  }
}
