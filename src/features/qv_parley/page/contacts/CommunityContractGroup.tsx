import { page } from 'platform/PageState'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { ChatMethodChannelUtils } from '../../common/ChatMethodChannelUtils'
import { GroupContact } from '../../widget/GroupContact'
import { EngineList } from './EngineList'

interface Props {
  /** Groups have their members, anyone may join a topic. */
  type: 'group' | 'topic'
}

const sources = { group: ChatMethodChannelUtils.getGroupList, topic: ChatMethodChannelUtils.getTopicList }

export const CommunityContractGroup = page(
  ({ type }: Props) => new EngineList(sources[type], 'didGroupChange'),
  ({ mine, load }) => (
    <CommonStateView data={mine.rows} failed={mine.failed} onRetry={load} signedOut="noLogin">
      {(rows) => <GroupContact data={rows} />}
    </CommonStateView>
  ),
)
