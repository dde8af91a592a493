import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import { tradeLocalized } from '../common/tradeLocalized'
import type { MarketChoice } from './MarketChoice'
import { MarketPickerList } from './MarketPickerList'

export class MarketPickerState extends PageState {
  readonly searchInputController = new TextController()
  tabs: TabController

  constructor(private readonly choice: MarketChoice) {
    super()
    this.tabs = new TabController(choice.first)
  }

  override initState(): void {
    const { load } = this.choice
    if (load) this.own(untilDone(3000, load))
    // More lists have come. Who looks for a market by its name goes on with that.
    this.own(
      reaction(
        () => this.choice.first,
        (first) => {
          if (!this.isSearching) this.tabs = new TabController(first)
        },
      ),
    )
  }

  get isSearching(): boolean {
    return this.searchInputController.text.trim() !== ''
  }

  readonly found = {
    title: '',
    rows: () => this.choice.search(this.searchInputController.text),
  }
}

/** Picks a market from lists or by its name, in a panel at the left edge. */
export const MarketPicker = page(
  ({ choice }: { choice: MarketChoice }) => new MarketPickerState(choice),
  ({ searchInputController, isSearching, tabs, found }, { choice }) => (
    <div className="flex h-full w-321 flex-col overflow-hidden rounded-r-24 bg-dark02 pt-[env(safe-area-inset-top)] pb-(--foot) text-white02">
      <h1 className="px-16 pt-20 pb-8 font-medium text-18 text-white01">{choice.title}</h1>
      <CommonSearchTextField
        controller={searchInputController}
        placeholder={tradeLocalized('搜索')}
        className="shrink-0 px-16"
      />
      {isSearching ? (
        <div className="min-h-0 flex-1 pt-8">
          <MarketPickerList choice={choice} list={found} emptyText={commonLocalized('no_matches')} />
        </div>
      ) : (
        <>
          <QVCommonTabBar tabs={tabs} data={choice.lists.map(({ title }) => title)} className="shrink-0 px-6" />
          <CommonTabBarView tabs={tabs}>
            {choice.lists.map((list) => (
              <MarketPickerList key={list.title} choice={choice} list={list} />
            ))}
          </CommonTabBarView>
        </>
      )}
    </div>
  ),
)
