import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { OptionalList } from './OptionalList'
import { QVOptionalItemWidget } from './QVOptionalItemWidget'
import { ReorderableRows } from './ReorderableRows'

const types = ['spot', 'futures'] as const

interface Props {
  /** The tab to begin with. */
  tradeType?: MarketTradeType
  close: () => void
}

class QVOptionalEditPageState extends PageState {
  readonly lists = types.map((type) => new OptionalList(type))
  readonly tabs: TabController

  constructor({ tradeType = 'spot' }: Props) {
    super()
    this.tabs = new TabController(types.indexOf(tradeType))
  }

  get current(): OptionalList | undefined {
    return this.lists[this.tabs.index]
  }

  async confirmPop(): Promise<void> {
    const { current } = this
    if (!current?.ticked.size) return
    const content = localized('optional_edit_popup_delete_message')
    if (await QVCommonHintDialog.showDefaultWithIcon({ content })) await current.deleteTicked()
  }

  async doComplete(): Promise<void> {
    for (const list of this.lists) await list.save()
  }
}

/** Orders and deletes the user's favourites. The order is kept when the user says that it is done. */
export const QVOptionalEditPage = page(
  (props: Props) => new QVOptionalEditPageState(props),
  (page, { close }) => (
    <main className="flex h-full flex-col bg-dark02 text-white02">
      <CommonAppBar
        useLargeTitle={false}
        centerTitle
        title={localized('optional_page_title')}
        leading={<span />}
        actions={
          <AppBarButton className="text-main" onClick={() => void page.doComplete().then(close)}>
            {localized('optional_page_complete_text')}
          </AppBarButton>
        }
      />
      <QVCommonTabBar tabs={page.tabs} data={types.map((type) => localized(type))} type="wrap" className="shrink-0" />
      <header className="flex h-20 shrink-0 items-center pl-16 text-12 text-dark06">
        <span className="flex-1">{localized('optional_edit_title_name')}</span>
        <span className="w-64 text-center">{localized('optional_edit_title_top')}</span>
        <span className="w-64 text-center">{localized('optional_edit_title_move')}</span>
      </header>
      <CommonTabBarView tabs={page.tabs}>
        {page.lists.map((list) => (
          <QVOptionalSinglePage key={list.type} list={list} />
        ))}
      </CommonTabBarView>
      <Footer page={page} />
    </main>
  ),
)

const QVOptionalSinglePage = observer(({ list }: { list: OptionalList }) => {
  if (!list.rows.length) return <CommonStatusView status="noData" text={localized('market_state_null_data')} />
  return (
    <ReorderableRows data={list.rows} keyOf={({ symbol }) => symbol} onMove={(from, to) => list.move(from, to)}>
      {(row, handle, index) => (
        <QVOptionalItemWidget
          row={row}
          isSelect={list.ticked.has(row.symbol)}
          onSelect={() => list.tick(row.symbol)}
          onTop={() => list.move(index, 0)}
          handle={handle}
        />
      )}
    </ReorderableRows>
  )
})

const Footer = observer(({ page }: { page: QVOptionalEditPageState }) => {
  const { current } = page
  return (
    <footer className="flex shrink-0 items-center justify-between border-dark04 border-t px-16 pt-12 pb-[max(12px,var(--foot))] text-14">
      <span className="flex items-center gap-8">
        <CommonSelectBox
          aria-label={localized('optional_select_all_text')}
          value={current?.isAllTicked ?? false}
          onChange={(isTicked) => current?.tickAll(isTicked)}
        />
        {localized('optional_select_all_text')}
      </span>
      <CommonButton className="h-40 w-110" disabled={!current?.ticked.size} onClick={() => void page.confirmPop()}>
        {localized('optional_delete_btn_text')}
      </CommonButton>
    </footer>
  )
})
