import { PageState, page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isAuthMerchant, type QVOtcUser } from '../../model/QVOtcUser'
import { otcSession } from '../../stores/session'

/** A check of the application is running. */
const underReview = 1

/** How somebody stands as a merchant. The other steps are taken on the exchange's website. */
export function getMerchantResult(user?: QVOtcUser) {
  const isCertified = !!user && isAuthMerchant(user)
  if (isCertified)
    return {
      title: localized('认证商家'),
      content: localized('您已是OTC认证商家'),
      image: images['icon_apply_auth_merchant.png'],
      button: localized('解除认证商家'),
      hint: localized('请登录网站申请解除认证！'),
    }
  if (user?.status === underReview)
    return {
      title: localized('认证商家'),
      content: localized('您的申请正在审核中\n请耐心等待并留意手机短信结果通知'),
      image: images['icon_apply_review.png'],
    }
  return {
    title: localized('普通商家'),
    content: localized('您已是一名OTC的普通商家\n现在您可发布买卖广告进行交易'),
    image: images['icon_apply_merchant.png'],
    button: localized('申请认证商家'),
    hint: localized('请登录网站申请认证商家！'),
    tip: localized('如您想进阶交易更大额和专业的OTC交易，可申请认证商家'),
  }
}

class OTCMerchantApplyResultPageState extends PageState {
  /** The record has come, or can't be had. */
  isKnown = false

  override initState(): void {
    void otcSession()
      .getOtcUserInfo({ showLoading: true })
      .then(() => {
        this.isKnown = true
      })
  }
}

/** What kind of merchant the user is. */
export const OTCMerchantApplyResultPage = page(
  () => new OTCMerchantApplyResultPageState(),
  (page) => {
    const result = page.isKnown ? getMerchantResult(otcSession().user) : undefined
    const { title, image: Picture, content, tip, button, hint } = result ?? {}
    return (
      <CommonPage
        title={title}
        useLargeTitle={false}
        centerTitle
        footer={button && <CommonButton onClick={() => hint && CommonToast.show(hint)}>{button}</CommonButton>}
      >
        {Picture && (
          <section className="mt-16 flex min-h-270 flex-col items-center justify-center gap-24 rounded-4 bg-dark03 p-24 text-center">
            <Picture className="size-98 text-main" strokeWidth={1} />
            <p className="whitespace-pre-line text-pretty font-medium text-16">{content}</p>
          </section>
        )}
        {tip && <p className="mt-auto pt-24 text-center text-12 text-gray02">{tip}</p>}
      </CommonPage>
    )
  },
)
