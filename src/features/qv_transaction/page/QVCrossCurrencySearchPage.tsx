import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { listOf, or, record, text } from 'platform/read'
import { General } from 'qv_common/network/General'
import { SearchRows } from 'qv_common/widgets/SearchRows'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../common/localized'

export interface CrossCurrencySearchResult {
  /** Empty for all coins. */
  coin: string
}

const account = record({ list: listOf(record({ key: or(text, '--') })) })

/** The coins of the user's cross margin account; nothing when they don't arrive. */
async function requestCrossLeverAccountList(): Promise<string[] | undefined> {
  return (await General.ask('cross', 'assets', {}, account))?.list.map(({ key }) => key)
}

class QVCrossCurrencySearchPageState extends PageState {
  readonly searchInputController = new TextController()
  currencyList: readonly string[] | undefined = undefined
  failed = false

  override initState(): void {
    const load = () => void this.reloadData()
    this.own(reaction(() => this.searchInputController.text, load, { fireImmediately: true }))
  }

  /** What is typed only asks for the account anew: it is short enough to be shown whole. */
  async reloadData(): Promise<void> {
    this.failed = false
    const coins = await requestCrossLeverAccountList()
    this.currencyList = coins ?? this.currencyList
    this.failed = !coins
  }
}

/** Picks one coin of the cross margin account, or all. */
export const QVCrossCurrencySearchPage = page(
  (_: { close: (result?: CrossCurrencySearchResult) => void }) => new QVCrossCurrencySearchPageState(),
  (page, { close }) => (
    <SearchRows
      controller={page.searchInputController}
      hintText={localized('搜索币对')}
      title={localized('币对列表')}
      rows={page.currencyList}
      failed={page.failed}
      onRetry={() => void page.reloadData()}
      label={(coin) => coin}
      onChoice={(coin = '') => close({ coin })}
    />
  ),
)
