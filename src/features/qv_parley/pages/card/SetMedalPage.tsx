import { page } from 'platform/PageState'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../../assets/localized'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import type { MedalModel } from '../../model/MedalModel'
import { medalName } from './CommunityMyIdCardState'

interface Props {
  /** Those that the user has. */
  medalList: readonly MedalModel[]
  /** The one that they wear. */
  showLabelIndex: string
  userUid: string
  /** They wear another one now. */
  onWear: (index: string) => void
}

export class SetMedalPageState extends BasePageState {
  /** It is counted together with that page. */
  readonly routeName = 'CouponListPage'
  showLabelIndex: string

  constructor(private readonly given: Props) {
    super()
    this.showLabelIndex = given.showLabelIndex
  }

  readonly requestSetMedal = async (labelId: string): Promise<void> => {
    const { userUid: userQVUid, onWear } = this.given
    if (!(await QVModuleService.invoke('qv_red_packet', 'requestSetMedal', { userQVUid, labelId }))) return
    this.showLabelIndex = labelId
    onWear(labelId)
    ChatMethodChannelUtils.updateParleyUserTypeIndex(labelId)
  }
}

/** Chooses the medal whose frame lies around the user's picture. */
export const SetMedalPage = page(
  (props: Props) => new SetMedalPageState(props),
  ({ showLabelIndex, requestSetMedal }, { medalList }) => (
    <CommonPage title={localized('头像框')}>
      <ChoiceRows
        options={medalList.map((medal) => ({ value: medal.userTypeIndex, title: medalName(medal) }))}
        chosen={showLabelIndex}
        onChoice={requestSetMedal}
      />
    </CommonPage>
  ),
)
