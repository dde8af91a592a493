import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'

const Filter = images['icon_filter_icon.png']

/** Opens the filter sheet of the records shown, if they have one. */
export const FilterButton = observer(({ records }: { records?: { filterButtonOnTap(): Promise<void> } }) =>
  records ? (
    <AppBarButton aria-label={commonLocalized('the_order_selection')} onClick={() => void records.filterButtonOnTap()}>
      <Filter className="size-20" />
    </AppBarButton>
  ) : undefined,
)
