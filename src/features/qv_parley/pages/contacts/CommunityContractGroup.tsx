import { page } from 'platform/PageState'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import { EngineList } from './EngineList'
import { GroupContact } from './GroupContact'

interface Props {
  /** Groups have their members, anyone may join a topic. */
  type: 'group' | 'topic'
}

const sources = { group: ChatMethodChannelUtils.getGroupList, topic: ChatMethodChannelUtils.getTopicList }

export const CommunityContractGroup = page(
  ({ type }: Props) => new EngineList(sources[type], 'didGroupChange'),
  ({ mine, load }) => (
    <CommonStateView data={mine.value} failed={mine.failed} onRetry={load} signedOut="noLogin">
      {(rows) => <GroupContact data={rows} />}
    </CommonStateView>
  ),
)
