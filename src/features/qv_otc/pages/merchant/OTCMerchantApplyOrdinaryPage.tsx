import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { applyBusiness, getSetting, type QVOtcSetting } from '../../calls/people'
import { daysHere } from '../../model/QVOtcUser'
import { otcSession } from '../../stores/session'

interface Condition {
  title: string
  status: string
  isMet: boolean
}

export class OTCMerchantApplyOrdinaryPageState extends PageState {
  setting?: QVOtcSetting = undefined
  agrees = false

  constructor(private readonly close: () => void) {
    super()
  }

  override initState(): void {
    let isFirst = true
    this.whileVisible(
      () => [otcSession()],
      (session) =>
        untilDone(5000, async () => {
          // Only the first time shows that it is busy, and why it failed.
          const options = { showLoading: isFirst, showErrorToast: isFirst }
          isFirst = false
          const [user, setting, balances] = await Promise.all([
            session.getOtcUserInfo(options),
            this.setting ?? getSetting(options),
            session.getUserAssets(),
          ])
          this.setting = setting
          return !!(user && setting && balances)
        }),
    )
  }

  /** What is not known is not met. */
  get conditions(): readonly Condition[] {
    const { user, totalInRmb } = otcSession()
    const { requireNetAssetsCNY, requireRegisterDays, requireCompletedOrderNum } = this.setting ?? {}
    const days = user?.registerTime ? daysHere(user) : undefined
    const hasPhone = !!user?.hasMobileAuthen
    const reach = (title: string, value?: string | number, least?: number): Condition => {
      const isMet =
        least !== undefined && StringUtil.isNum(String(value)) && NumUtil.greaterOrEqualDecStr(String(value), least)
      return { title, status: localized(isMet ? '已完成' : '未完成'), isMet }
    }
    return [
      { title: localized('绑定手机号'), status: localized(hasPhone ? '已绑定' : '未绑定'), isMet: hasPhone },
      reach(`${localized('账户净资产折合大于')}${requireNetAssetsCNY ?? '--'}CNY`, totalInRmb, requireNetAssetsCNY),
      reach(
        `${localized('已注册账号超过')}${requireRegisterDays ?? '--'}${localized('天')}`,
        days,
        requireRegisterDays,
      ),
      reach(
        `${localized('已完成订单数超过')}${requireCompletedOrderNum ?? '--'}${localized('笔')}`,
        user?.totalTradeTimes,
        requireCompletedOrderNum,
      ),
    ]
  }

  get mayApply(): boolean {
    return this.agrees && this.conditions.every(({ isMet }) => isMet)
  }

  readonly apply = async (): Promise<void> => {
    // Without an answer the page, opened anew, shows whether the user is a merchant now.
    const look = { title: localized('common.look'), open: () => this.finish() }
    if (await applyBusiness(look)) await this.finish()
  }

  private async finish(): Promise<void> {
    // A busy sign would hide what the exchange has just said.
    await otcSession().renewMerchantInfo()
    this.close()
  }
}

/** What it takes to publish offers of one's own, and the application for it. */
export const OTCMerchantApplyOrdinaryPage = page(
  ({ close }: { close: () => void }) => new OTCMerchantApplyOrdinaryPageState(close),
  (page) => (
    <CommonPage
      title={localized('申请普通商家')}
      useLargeTitle={false}
      centerTitle
      onSubmit={page.apply}
      footer={
        <CommonButton type="submit" disabled={!page.mayApply}>
          {localized('成为商家')}
        </CommonButton>
      }
    >
      <Introduction />
      <ul className="flex flex-col gap-20 py-32">
        {page.conditions.map((condition) => (
          <Met key={condition.title} {...condition} />
        ))}
      </ul>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the box is inside */}
      <label className="mt-auto flex min-h-44 items-center gap-10 text-12 text-gray02">
        <CommonSelectBox
          aria-label={localized('我已阅读并同意') + localized('《OTC服务协议》')}
          value={page.agrees}
          onChange={(agrees) => {
            page.agrees = agrees
          }}
        />
        <span>
          {localized('我已阅读并同意')} <span className="text-main">{localized('《OTC服务协议》')}</span>
        </span>
      </label>
    </CommonPage>
  ),
)

const Merchant = images['icon_apply_merchant.png']

const Introduction = observer(() => (
  <header className="flex flex-col items-center gap-12 pt-24 text-center">
    <Merchant className="size-98 text-main" strokeWidth={1} />
    <h2 className="font-medium text-18">{localized('普通商家')}</h2>
    <p className="max-w-240 text-balance text-12 text-gray02">
      {localized('普通商家可以自由发布广告，适合有经验和能力的用户。普通用户建议直接C2C或OTC下单交易')}
    </p>
  </header>
))

const Met = observer(({ title, status, isMet }: Condition) => {
  const Mark = images[isMet ? 'icon_selected.png' : 'icon_no.png']
  return (
    <li className="flex items-center gap-10 text-14">
      <Mark className={`size-18 shrink-0 ${isMet ? 'text-green' : 'text-gray02'}`} />
      <span className="min-w-0 flex-1">{title}</span>
      <span className={`shrink-0 ${isMet ? 'text-white01' : 'text-gray02'}`}>{status}</span>
    </li>
  )
})
