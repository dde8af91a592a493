import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListRow } from 'qv_common/widgets/ListRow'
import { localized } from '../../assets/localized'
import { openMineInfoPage, openPaymentListPage } from '../../openPages'

/** The way to the user's accounts and profile for who comes from elsewhere in the client. */
export const OTCMineSetPage = observer(() => (
  <CommonPage title={localized('支付设置')} useLargeTitle={false} centerTitle>
    <ListRow title={localized('收款方式')} onTap={() => openPaymentListPage()} />
    <ListRow title={localized('new.p2p_user_center')} onTap={() => openMineInfoPage()} />
  </CommonPage>
))
