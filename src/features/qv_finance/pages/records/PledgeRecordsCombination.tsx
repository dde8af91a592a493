import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonTabsPage } from 'qv_common/widgets/CommonTabsPage'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { TabController } from 'qv_common/widgets/TabController'
import { useState } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { type PledgeHistory, type PledgeRecord, pledgeHistories } from './pledgeRecords'

const Down = images['finance_spread_down_arrow_icon.png']

class PledgeRecordsState extends PageState {
  readonly tabs = new TabController()
  readonly histories = (Object.keys(pledgeHistories) as PledgeHistory[]).map((name) => ({
    name,
    list: pledgeHistories[name](),
  }))
}

/** Records of which one at a time shows all that it holds. */
const Records = observer(function Records({ list }: { list: PagedList<PledgeRecord> }) {
  const [open, setOpen] = useState<number>()
  return (
    <PagedListView list={list}>
      {({ main, more }, index) => {
        const isOpen = index === open
        return (
          <article key={index} className="flex flex-col gap-12 border-dark01 border-b-8 px-16 pt-16 text-14">
            {[...main, ...(isOpen ? more : [])].map(([label, value]) => (
              <LabelRow key={label} label={label}>
                {value}
              </LabelRow>
            ))}
            <button
              type="button"
              aria-label={`${localized('更多')} ${main[0]?.[1]}`}
              aria-expanded={isOpen}
              className="grid h-44 place-items-center text-gray02"
              onClick={() => setOpen(isOpen ? undefined : index)}
            >
              <Down className={`size-16 transition-transform ${isOpen ? 'rotate-180' : ''}`} />
            </button>
          </article>
        )
      }}
    </PagedListView>
  )
})

/** What has become of the user's loans against a pledge. */
export const PledgeRecordsCombination = page(
  () => new PledgeRecordsState(),
  ({ tabs, histories }) => (
    <CommonTabsPage
      title={localized('质押借币标题')}
      tabs={tabs}
      data={histories.map(({ name, list }) => ({ name, title: localized(name), page: <Records list={list} /> }))}
    />
  ),
)
