import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListRow } from 'qv_common/widgets/ListRow'
import { localized } from '../../assets/localized'
import { openHeightPage, openIntervalsPage } from '../../openPages'

/** What can be set of the charts. */
export const QVKLinePreferenceMainPage = observer(() => (
  <CommonPage title={localized('图表设置')} useLargeTitle={false} centerTitle>
    <ListRow title={localized('图表高度')} onTap={() => void openHeightPage()} />
    <ListRow title={localized('时间周期')} onTap={() => void openIntervalsPage()} />
  </CommonPage>
))
