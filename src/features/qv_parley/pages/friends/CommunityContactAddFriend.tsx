import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import type { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { ChatInterfaceUtils } from '../../calls/ChatInterfaceUtils'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'

export class CommunityContactAddFriendState extends PageState {
  readonly field = new TextController()
  countryCode = '+86'
  /** Nobody has the name that was searched for last. */
  isUnknown = false

  /** A number belongs to a country. */
  get isPhone(): boolean {
    return /^[0-9]+$/.test(this.field.text)
  }

  readonly selectCountryCode = async (): Promise<void> => {
    const country = await QVModuleService.pages<QvLogin>('qv_login')?.CountryChoice()
    if (country?.code) this.countryCode = country.code
  }

  readonly editCompletion = async (): Promise<void> => {
    const { text } = this.field
    if (!text) return CommonToast.show(localized('enter_the_mobile_number_or_email_address'))
    this.isUnknown = false
    const result = await ChatInterfaceUtils.getFriendInfo(this.isPhone ? `${this.countryCode} ${text}` : text)
    // More may have been typed, or the user may have left.
    if (!result || !this.mounted || text !== this.field.text) return
    const { found, item } = result
    this.isUnknown = !found
    if (item)
      ChatMethodChannelUtils.gotoFriendInfoView('', {
        ...item,
        friendSourceUserUid: String(item.friendSourceUserUid),
      })
  }
}

/** Finds somebody by the phone number or address that they sign in with. The chat's own window then shows them. */
export const CommunityContactAddFriend = page(
  (_: object) => new CommunityContactAddFriendState(),
  (page) => (
    <main className="flex h-full flex-col bg-dark02 pt-[env(safe-area-inset-top)] text-white01">
      <CommonSearchTextField
        controller={page.field}
        placeholder={localized('enter_the_mobile_number_or_email_address')}
        maxLength={50}
        autoFocus
        leftView={page.isPhone ? <CountryTextWidget page={page} /> : undefined}
        onSubmitted={page.editCompletion}
        className="my-2 shrink-0 pl-16"
      >
        <button type="button" className="h-44 px-16 font-medium text-14 text-gray02" onClick={() => QVNavigator.pop()}>
          {commonLocalized('cancel')}
        </button>
      </CommonSearchTextField>
      {page.isUnknown && <CommonStatusView status="noData" />}
    </main>
  ),
)

const Down = images['icon_arrow_down.png']

const CountryTextWidget = observer(({ page }: { page: CommunityContactAddFriendState }) => (
  <button
    type="button"
    aria-label={`${localized('选择国家')} ${page.countryCode}`}
    className="-ml-12 flex h-full shrink-0 items-center gap-4 pl-12 text-16 text-white02"
    onClick={() => void page.selectCountryCode()}
  >
    {page.countryCode}
    <Down className="size-16" />
    <i className="h-12 w-1 bg-dark06" />
  </button>
))
