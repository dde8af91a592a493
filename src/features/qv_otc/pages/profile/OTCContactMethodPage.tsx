import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Loaded } from 'qv_common/utils/Loaded'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { TextController } from 'qv_common/widgets/TextController'
import { localized, withinLine } from '../../assets/localized'
import { getContact, saveContact } from '../../calls/people'

/** The ways to reach somebody outside the exchange, in the order of the page. */
const channels = {
  phone: () => localized('手机'),
  email: () => localized('邮箱'),
  qq: () => 'QQ',
  alipay: () => localized('支付宝'),
  wechat: () => localized('微信'),
  whatsApp: () => 'WhatsApp',
  telegram: () => 'Telegram',
  skype: () => 'Skype',
  other: () => localized('其他'),
}
type Channel = keyof typeof channels
const isName = (channel: Channel) => !['phone', 'email', 'other'].includes(channel)

interface Props {
  /** Whose they are; without it the user's own, who can change them. */
  userId?: Id
  close: () => void
}

export class OTCContactMethodPageState extends PageState {
  readonly isOwn: boolean
  /** Nothing before they have come: what is empty then must not be saved over what the exchange has. */
  readonly fields = new Loaded<readonly (readonly [Channel, TextController])[]>(async () => {
    const contact = await getContact(this.#userId)
    return (
      contact &&
      (Object.keys(channels) as Channel[]).map((channel) => {
        const controller = new TextController()
        controller.text = contact[channel]
        return [channel, controller] as const
      })
    )
  })
  readonly #userId: string

  constructor(private readonly props: Props) {
    super()
    const own = QVUserInfoManager.sharedInstance.userId ?? ''
    this.#userId = props.userId === undefined ? own : String(props.userId)
    this.isOwn = this.#userId === own
  }

  override initState(): void {
    void this.fields.load()
  }

  readonly save = async (): Promise<void> => {
    const { value: fields } = this.fields
    if (!fields) return
    const params = Object.fromEntries(fields.map(([channel, { text }]) => [channel, text]))
    if (await saveContact(params)) this.props.close()
  }
}

/** How those with whom one trades can reach one another. */
export const OTCContactMethodPage = page(
  (props: Props) => new OTCContactMethodPageState(props),
  (page) => {
    const { fields, isOwn } = page
    const shown = fields.value?.filter(([, { text }]) => isOwn || text)
    return (
      <CommonPage
        title={localized('联系方式')}
        useLargeTitle={false}
        centerTitle
        onSubmit={page.save}
        footer={isOwn && fields.value && <CommonButton type="submit">{localized('保存')}</CommonButton>}
      >
        <CommonStateView data={shown} failed={fields.failed} onRetry={fields.load}>
          {(shown) =>
            shown.map(([channel, controller], index) => {
              const title = channels[channel]()
              return (
                <CommonTextField
                  key={channel}
                  title={title}
                  controller={controller}
                  placeholder={localized('请输入') + (isName(channel) ? title : withinLine(title))}
                  readOnly={!isOwn}
                  enterKeyHint={index === shown.length - 1 ? 'done' : 'next'}
                />
              )
            })
          }
        </CommonStateView>
      </CommonPage>
    )
  },
)
