import { PageState, page } from 'platform/PageState'
import { CommonTabsPage, tabsOn } from 'qv_common/widgets/CommonTabsPage'
import { localized } from '../../assets/localized'
import { type OrderRecordsProps, orderRecords, orderTabs } from './orderTabs'

interface Props extends OrderRecordsProps {
  openOnPlan?: boolean
}

class QVEntrustSpotPageState extends PageState {
  readonly records: ReturnType<typeof orderRecords>
  readonly tabs: ReturnType<typeof tabsOn>

  constructor({ openOnPlan, ...props }: Props) {
    super()
    this.records = orderRecords('spot', props)
    this.tabs = tabsOn(orderTabs(this.records), openOnPlan ? 'plan' : 'current')
  }
}

/** The user's spot orders: open, past and planned ones. */
export const QVEntrustSpotPage = page(
  (props: Props) => new QVEntrustSpotPageState(props),
  ({ tabs, records }) => <CommonTabsPage title={localized('现货')} tabs={tabs} data={orderTabs(records)} fixed />,
)
