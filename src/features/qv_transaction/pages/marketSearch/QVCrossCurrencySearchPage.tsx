import { page } from 'platform/PageState'
import { or, record, recordsOf, text } from 'platform/read'
import { General } from 'qv_common/network/General'
import { Search, SearchRows } from 'qv_common/widgets/SearchRows'
import { localized } from '../../assets/localized'

export interface CrossCurrencySearchResult {
  /** Empty for all coins. */
  coin: string
}

const account = record({ list: recordsOf(record({ key: or(text, '--') })) })

/** The coins of the user's cross margin account; nothing when they don't arrive. */
async function requestCrossLeverAccountList(): Promise<string[] | undefined> {
  return (await General.ask('cross', 'assets', {}, account))?.list.map(({ key }) => key)
}

/** Picks one coin of the cross margin account, or all. What is typed only asks for it anew: it is short enough to be shown whole. */
export const QVCrossCurrencySearchPage = page(
  (_: { close: (result?: CrossCurrencySearchResult) => void }) => new Search(requestCrossLeverAccountList),
  (search, { close }) => (
    <SearchRows
      search={search}
      hintText={localized('搜索币对')}
      title={localized('币对列表')}
      label={(coin) => coin}
      onChoice={(coin = '') => close({ coin })}
    />
  ),
)
