import { type Read, record, textOrEmpty } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { ImagePickerUtils } from 'qv_common/utils/ImagePickerUtils'
import { captureView } from 'qv_common/utils/saveView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../../assets/localized'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import { openMedalPage } from '../../contactPages'
import { EnumTypeUtils } from '../../model/EnumTypeUtils'
import type { MedalModel } from '../../model/MedalModel'
import { conversations } from '../../stores/Conversations'

/** It has a frame, but says nothing of who wears it. */
const plainMedal = '12'

const medalIndex: Read<string> = (value) => String(value ?? plainMedal)
/** The user as the chat knows them. */
const ParleyUser = record({ userType: textOrEmpty, showLabelIndex: medalIndex, token: textOrEmpty })

export const medalName = ({ chineseName, englishName }: MedalModel): string =>
  Localized.language === 'zh' ? chineseName : englishName

export class CommunityMyIdCardState extends BasePageState {
  readonly routeName = 'CommunityMyIdCard'
  /** What the QR code says. */
  qrUrl = ''
  showLabelIndex = ''
  private user?: ReturnType<typeof ParleyUser> = undefined

  get userInfo() {
    return QVUserInfoManager.sharedInstance.user
  }

  override initState(): void {
    if (!conversations().medals.length) void conversations().ask()
    void this.loadUser()
    void this.loadCode()
  }

  private async loadUser(): Promise<void> {
    try {
      const user = ParleyUser(await QVModuleService.invoke('qv_red_packet', 'getParleyUserInfo'))
      this.user = user
      this.showLabelIndex = user.showLabelIndex
    } catch (error) {
      console.warn(`The chat does not know the user. ${error}`)
    }
  }

  private async loadCode(): Promise<void> {
    try {
      this.qrUrl = (await ChatMethodChannelUtils.getUserQRUrl()) ?? ''
    } catch (error) {
      console.warn(`The user's code is not known. ${error}`)
    }
  }

  get ownedMedalList(): readonly MedalModel[] {
    return conversations().medals.filter(({ userTypeIndex }) =>
      EnumTypeUtils.checkShiftOperation(this.user?.userType, Number(userTypeIndex)),
    )
  }

  /** The one that the user wears. */
  get medal(): MedalModel | undefined {
    return conversations().medalOf(this.showLabelIndex)
  }

  get labelName(): string {
    return this.medal && this.showLabelIndex !== plainMedal ? medalName(this.medal) : ''
  }

  readonly changeAvatar = (): void => {
    const { ownedMedalList: medalList, showLabelIndex, user } = this
    void openMedalPage({
      medalList,
      showLabelIndex,
      userUid: user?.token ?? '',
      onWear: (index) => {
        this.showLabelIndex = index
      },
    })
  }

  readonly shotAndSave = async (view: Element | null): Promise<void> => {
    const picture = await captureView(view)
    const path = picture && (await ImagePickerUtils.saveImageToGallery(picture).catch(() => ''))
    CommonToast.show(localized(path ? '成功保存到相册' : '保存失败'), { toastType: path ? 'success' : 'failed' })
  }
}
