import { observer } from 'mobx-react-lite'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { AppBarButton } from './CommonAppBar'

const Filter = images['icon_filter_icon.png']

/** Opens the filter sheet of records. */
export const FilterButton = observer(({ records }: { records: { filterButtonOnTap(): Promise<void> } }) => (
  <AppBarButton aria-label={commonLocalized('the_order_selection')} onClick={() => void records.filterButtonOnTap()}>
    <Filter className="size-20" />
  </AppBarButton>
))
