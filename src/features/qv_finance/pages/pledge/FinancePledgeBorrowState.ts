import { reaction, when } from 'mobx'
import { PageState } from 'platform/PageState'
import { moveMoney } from 'qv_common/network/moveMoney'
import { type ShownOptions, withErrors } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { Balance, Loaded } from 'qv_common/utils/Loaded'
import { Decimal } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import type { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { localized } from '../../assets/localized'
import { CoinBalance, requestUserAssets } from '../../calls/CoinBalance'
import {
  type PledgeBorrowCoinModel,
  type PledgeBorrowQuotaSettingModel,
  type PledgeCoinModel,
  type PledgeRates,
  requestPledgeCoinAndBorrowCoin,
} from '../../calls/pledge'

const { greaterThanDecStr, isNum, isZero, multiplyDecStr, withDecimal } = StringUtil

/** With eight digits, cut. */
const shown = (amount: string) => (isZero(amount) ? '0.00' : withDecimal(amount, 8))

/** What secures a loan is rounded up: the exchange would refuse one digit too little. */
function roundedUp(amount: Decimal): string {
  const cut = Decimal.parse(amount.formatNum(8))
  return (amount.compare(cut) > 0 ? cut.plus(Decimal.parse('1e-8')) : cut).toFixed(8)
}

interface Props {
  /** The form is in the first one, the loans that run in the next. */
  tabs: TabController
}

/** A new loan against a pledge. Of the two amounts the user types one, and the prices give the other. */
export class FinancePledgeBorrowState extends PageState {
  readonly borrowed = new TextController()
  readonly pledged = new TextController()
  readonly attempt = new Attempt()
  readonly offers = new Loaded(() => {
    const { shownBy } = this
    this.shownBy = undefined
    return requestPledgeCoinAndBorrowCoin(shownBy)
  })
  private readonly balances = new Balance(async () => {
    const coins = await requestUserAssets()
    return coins && new Map(coins.map((one) => [one.currencyType.toUpperCase(), CoinBalance.availableStr(one)]))
  })
  /** The coin to borrow, with its term. */
  offer?: PledgeBorrowCoinModel = undefined
  pledge?: PledgeCoinModel = undefined
  private typed: 'borrowed' | 'pledged' = 'pledged'
  /** The user waits for the first answer only, and need not hear of further failures. */
  private shownBy?: ShownOptions = withErrors

  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    // A loan changes what else can be borrowed.
    follow(this, () => [this.balances, this.offers])
    this.own(when(() => !!this.terms, this.chooseFirst))
    this.whileVisible(
      () => this.symbols,
      (...symbols) => (symbols.length ? spotPrices().follow({ symbols }) : undefined),
    )
    this.own(reaction(() => [this.allowed, this.available], this.workOut))
    // Who comes back to the form begins anew.
    this.own(reaction(() => this.props.tabs.index, this.clear))
  }

  get terms() {
    return this.offers.value
  }

  private readonly chooseFirst = (): void => {
    this.pledge = this.terms?.pledgeCoinList[0]
    this.offer = this.terms?.borrowCoinList.find(({ coinName }) => coinName !== this.pledge?.coinName)
  }

  /** The markets that price the chosen coins. DQ needs none: it is the measure. */
  private get symbols(): string[] {
    const coins = [this.pledge, this.offer].flatMap((coin) => coin?.coinName.toUpperCase() ?? [])
    return coins.filter((coin) => coin !== 'DQ').map((coin) => spotSymbol(coin, 'DQ'))
  }

  /** The limits of the chosen coins; missing when the one is not lent against the other. */
  get quota(): PledgeBorrowQuotaSettingModel | undefined {
    const { terms, offer, pledge } = this
    return terms?.borrowQuotaSetting.findLast(
      ({ borrowCoin, pledgeCoin }) => borrowCoin === offer?.borrowCoin && pledgeCoin === pledge?.pledgeCoin,
    )
  }

  get rates(): PledgeRates | undefined {
    return this.quota ?? this.pledge
  }

  /** What the user has of the coin to pledge. */
  get available(): string {
    const { value } = this.balances
    return value && this.pledge ? (value.get(this.pledge.coinName.toUpperCase()) ?? '0.00') : '--'
  }

  /** How much can be borrowed against one of the pledged coin; nothing while a price is not known. */
  private get allowed(): Decimal | undefined {
    const [ofPledge = '', ofOffer = ''] = [this.pledge, this.offer].map((coin) => {
      const name = coin?.coinName.toUpperCase() ?? ''
      return name === 'DQ' ? '1' : spotPrices().of(spotSymbol(name, 'DQ')).last
    })
    const [rate = ''] = this.quota?.initialPledgeRate.split('%') ?? []
    if ([ofPledge, ofOffer, rate].some((figure) => !isNum(figure) || isZero(figure))) return undefined
    const percent = Decimal.parse(ofPledge).times(Decimal.parse(rate)).over(Decimal.parse(ofOffer))
    return percent.over(Decimal.parse('100'))
  }

  /** The most that can be borrowed against all that the user has. */
  get most(): string {
    const { allowed, available, quota } = this
    if (!allowed || !isNum(available)) return '--'
    const most = Decimal.parse(available).times(allowed).toString()
    const limit = quota?.userMaxBorrowable ?? '--'
    return shown(isNum(limit) && greaterThanDecStr(most, limit) ? limit : most)
  }

  /** More than can be borrowed. The limit moves with the prices. */
  get isTooMuch(): boolean {
    return isNum(this.most) && greaterThanDecStr(this.borrowed.text, this.most)
  }

  /** Takes what the user types, up to what there is at that moment. */
  readonly type = (side: 'borrowed' | 'pledged'): void => {
    this.typed = side
    const limit = side === 'borrowed' ? this.most : this.available
    if (isNum(limit) && greaterThanDecStr(this[side].text, limit)) this[side].text = shown(limit)
    this.workOut()
  }

  /** The typed amount gives the other one. It stays as it is when a limit comes later or falls. */
  private readonly workOut = (): void => {
    const { typed, allowed } = this
    const isLoan = typed === 'borrowed'
    const [own, other] = isLoan ? [this.borrowed, this.pledged] : [this.pledged, this.borrowed]
    if (!allowed || !isNum(own.text)) other.text = ''
    else {
      const amount = Decimal.parse(own.text)
      other.text = shown(isLoan ? roundedUp(amount.over(allowed)) : amount.times(allowed).toString())
    }
  }

  private readonly clear = (): void => {
    this.borrowed.text = ''
    this.pledged.text = ''
  }

  chooseCoin(name: string): void {
    const { terms } = this
    if (name === this.offer?.coinName) return
    this.offer = terms?.borrowCoinList.find(({ coinName }) => coinName === name)
    if (name === this.pledge?.coinName)
      this.pledge = terms?.pledgeCoinList.find(({ coinName }) => coinName !== name) ?? this.pledge
    this.clear()
  }

  choosePledge(pledge: PledgeCoinModel): void {
    if (pledge.pledgeCoin === this.pledge?.pledgeCoin) return
    this.pledge = pledge
    this.clear()
  }

  chooseTerm(offer: PledgeBorrowCoinModel): void {
    if (offer.borrowCycleId === this.offer?.borrowCycleId) return
    this.offer = offer
    this.clear()
  }

  /** What the whole term costs. */
  get interest(): string {
    const { offer, borrowed } = this
    const figures = [offer?.dayRate ?? '--', offer?.pledgeDay ?? '--', borrowed.text.trim()]
    return figures.every(isNum) ? shown(figures.reduce(multiplyDecStr)) : '--'
  }

  get canSubmit(): boolean {
    const { quota, borrowed, pledged, attempt } = this
    if (!quota || attempt.isRunning || this.isTooMuch) return false
    if ([borrowed, pledged].some(({ text }) => !isNum(text) || isZero(text))) return false
    const { onceMinBorrow, userMaxBorrowable } = quota
    return (
      !greaterThanDecStr(onceMinBorrow, borrowed.text) &&
      !(isNum(userMaxBorrowable) && greaterThanDecStr(borrowed.text, userMaxBorrowable))
    )
  }

  /** Sends what the form shows at this moment. */
  readonly submit = () =>
    this.attempt.run(async () => {
      const { offer, pledge, borrowed, pledged, props } = this
      const params = {
        borrowCoin: offer?.borrowCoin,
        borrowNumber: borrowed.text.trim(),
        borrowCycleId: offer?.borrowCycleId,
        pledgeCoin: pledge?.pledgeCoin,
        pledgeNumber: pledged.text.trim(),
        pledgeCoinSettingId: pledge?.pledgeCoinSettingId,
      }
      // The other amount follows the price meanwhile.
      const typed = this[this.typed]
      const { text } = typed
      const look = { title: localized('借款中'), open: () => props.tabs.select(1) }
      const outcome = await moveMoney('pledge', 'pledgeBorrowCoin', params, { look })
      if (outcome === 'done' && typed === this[this.typed] && typed.text === text) this.clear()
      await Promise.all([this.offers.settled(), this.balances.settled()])
      return outcome
    })
}
