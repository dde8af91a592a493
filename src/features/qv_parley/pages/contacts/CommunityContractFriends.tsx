import { page } from 'platform/PageState'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { localized } from '../../assets/localized'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import { CommunityContractUserItem } from '../../model/CommunityContractUserItem'
import { noticeContact } from '../../model/contactIndex'
import { ContractWidget } from '../../widgets/ContractWidget'
import { EngineList } from './EngineList'

/** The notices have a row among the friends. */
const notices = () =>
  CommunityContractUserItem({ nickname: localized('title_notification_system'), userType: noticeContact })

const friends = async () => [...(await ChatMethodChannelUtils.getContractFriendsList()), notices()]

export const CommunityContractFriends = page(
  (_: object) => new EngineList(friends, 'didRosterChange'),
  ({ mine, load }) => (
    <CommonStateView data={mine.value} failed={mine.failed} onRetry={load} signedOut="noLogin">
      {(rows) => <ContractWidget data={rows} />}
    </CommonStateView>
  ),
)
