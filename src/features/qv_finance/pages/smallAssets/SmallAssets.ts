import { PageState } from 'platform/PageState'
import { asTextOrDashes, record, recordsOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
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
  readonly exchangeList = new Balance<readonly ExchangeList[]>(() =>
    General.ask('assets', 'getExchangeList', {}, recordsOf(balance)),
  )
  chosenIds: ReadonlySet<string> = new Set()
  showTips = true
  readonly attempt = new Attempt()

  override initState(): void {
    follow(this, () => [this.exchangeList])
  }

  get chosen(): readonly ExchangeList[] {
    return this.exchangeList.value?.filter(({ currencyId }) => this.chosenIds.has(currencyId)) ?? []
  }

  get isAllSelect(): boolean {
    return !!this.chosen.length && this.chosen.length === this.exchangeList.value?.length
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
    this.chosenIds = new Set(isOn ? this.exchangeList.value?.map(({ currencyId }) => currencyId) : [])
  }

  readonly convert = (): Promise<Outcome | undefined> =>
    this.attempt.run(async () => {
      const currencyIds = this.chosen.map(({ currencyId }) => currencyId).join(',')
      const outcome = await moveMoney('assets', 'coinSmallExchange', { currencyIds })
      if (outcome === 'refused') return outcome
      this.chosenIds = new Set()
      await this.exchangeList.settled()
      return outcome
    })
}
