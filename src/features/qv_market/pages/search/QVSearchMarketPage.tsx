import { page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonSearchPage, SearchHistory } from 'qv_common/widgets/CommonSearchPage'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { RowList } from 'qv_common/widgets/RowList'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { openKLinePage } from '../../actions/openKLinePage'
import { localized } from '../../assets/localized'
import { isLost } from '../../stores/prices'
import { QVMarketItem } from './QVMarketItem'
import { QVSearchMarketPageState } from './QVSearchMarketPageState'

/** Finds markets by their coins. */
export const QVSearchMarketPage = page(
  () => new QVSearchMarketPageState(),
  (page) => (
    <CommonSearchPage
      controller={page.input}
      hintText={localized('搜索币种/币对/合约')}
      autoFocus
      results={
        page.results.length ? (
          <div className="flex h-full flex-col">
            <RowList className="min-h-0 flex-1" data={page.results} rowHeight={60}>
              {(row) => (
                <QVMarketItem
                  key={row.symbol}
                  row={row}
                  onTap={() => {
                    page.addSearchRecord(row)
                    openKLinePage(row)
                  }}
                />
              )}
            </RowList>
            <OfflineNote isOffline={isLost(page.results)} />
          </div>
        ) : (
          <CommonStatusView status="noData" text={commonLocalized('no_matches')} />
        )
      }
    >
      <SearchHistory
        words={page.history}
        onItemClick={(word) => {
          page.input.text = word
        }}
        onClear={() => page.keep([])}
      />
      <h2 className="mx-16 flex h-44 items-center border-dark04 border-b font-medium text-16 text-gray02">
        {localized('热门搜索')}
      </h2>
      {page.hot?.map((row, index) => (
        <QVMarketItem key={row.symbol} row={row} rank={index + 1} onTap={() => openKLinePage(row)} />
      ))}
      <OfflineNote isOffline={isLost(page.hot ?? [])} />
    </CommonSearchPage>
  ),
)
