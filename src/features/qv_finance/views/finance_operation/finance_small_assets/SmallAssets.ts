import { PageState } from 'platform/PageState'
import { asTextOrDashes, listOf, record } from 'platform/read'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { StringUtil } from 'qv_common/utils/StringUtil'

const balance = record({
  available: asTextOrDashes,
  currencyName: asTextOrDashes,
  qvConvert: asTextOrDashes,
  currencyId: asTextOrDashes,
  qvFee: asTextOrDashes,
})
export type ExchangeList = ReturnType<typeof balance>

const sum = (texts: readonly string[]) => texts.reduce(StringUtil.addDecStr, '0')

/** The balances that are too small to trade, and which of them are chosen. */
export class SmallAssetsState extends PageState {
  exchangeList?: readonly ExchangeList[] = undefined
  failed = false
  chosenIds: ReadonlySet<string> = new Set()
  showTips = true
  readonly attempt = new Attempt()

  override initState(): void {
    void this.load()
  }

  /** New rows come unchosen. */
  readonly load = async (): Promise<void> => {
    const rows = await General.ask('assets', 'getExchangeList', {}, listOf(balance))
    this.failed = !rows
    this.exchangeList = rows ?? this.exchangeList
    this.chosenIds = new Set()
  }

  get chosen(): readonly ExchangeList[] {
    return this.exchangeList?.filter(({ currencyId }) => this.chosenIds.has(currencyId)) ?? []
  }

  get isAllSelect(): boolean {
    return !!this.chosen.length && this.chosen.length === this.exchangeList?.length
  }

  get totalConvert(): string {
    return sum(this.chosen.map(({ qvConvert }) => qvConvert))
  }

  get totalFee(): string {
    return sum(this.chosen.map(({ qvFee }) => qvFee))
  }

  choose({ currencyId }: ExchangeList, isOn: boolean): void {
    const others = [...this.chosenIds].filter((id) => id !== currencyId)
    this.chosenIds = new Set(isOn ? [...others, currencyId] : others)
  }

  chooseAll(isOn: boolean): void {
    this.chosenIds = new Set(isOn ? this.exchangeList?.map(({ currencyId }) => currencyId) : [])
  }

  readonly convert = (): Promise<Outcome | undefined> =>
    this.attempt.run(async () => {
      const currencyIds = this.chosen.map(({ currencyId }) => currencyId).join(',')
      const outcome = await moveMoney('assets', 'coinSmallExchange', { currencyIds })
      if (outcome !== 'refused') await this.load()
      return outcome
    })
}
