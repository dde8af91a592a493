import { observer } from 'mobx-react-lite'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { sameUser } from 'qv_common/model/currentUser'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { showQVEDialog, stillHere } from 'qv_common/navigator/QVNavigator'
import { findServicePage } from 'qv_common/utils/servicePages'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { FuturesUserRemoteService as service } from '../../calls/FuturesUserRemoteService'

/** The terms that a user has to accept before trading contracts. */
export class ContractAgreement {
  /** Who has accepted them, as far as this page knows. */
  #agreed?: string
  #asking?: Promise<boolean>

  /**
   * Tells whether the signed-in user may trade. One who is new to contracts is asked, and then shown the way. They may
   * turn away and look around, but are asked again before they order anything.
   */
  check(isHere: () => boolean): Promise<boolean> {
    this.#asking ??= this.#ask(isHere).finally(() => {
      this.#asking = undefined
    })
    return this.#asking
  }

  async #ask(isHere: () => boolean): Promise<boolean> {
    const userId = QVUserInfoManager.sharedInstance.userId
    if (userId === this.#agreed) return true
    const hasAgreed = await service.hasAgreeProtocol()
    // Without an answer nobody is held up, and the question comes another time.
    if (hasAgreed === undefined) return true
    if (!hasAgreed) {
      const canBind = await service.getCanBind()
      if (!isHere() || !(await askToAgree(canBind))) return false
    }
    this.#agreed = userId
    if (!hasAgreed) await showGuide()
    return true
  }
}

/** Ends with whether the user has agreed. A refusal leaves the question open. */
async function askToAgree(canBind: boolean): Promise<boolean> {
  const inviteCode = new TextController()
  const isTheirs = sameUser()
  const submit = async () => {
    const code = inviteCode.text.trim()
    if (code && !(await service.doBindRelation(code))) return false
    // Nobody agrees for another user.
    if (!isTheirs()) return false
    // It is bound for good: a second try must not fail for that.
    inviteCode.text = ''
    return service.agreeProtocol()
  }
  const answer = await QVCommonHintDialog.show<boolean>({
    title: localized('合约风险提示'),
    contentView: <Agreement inviteCode={canBind ? inviteCode : undefined} />,
    barrierDismissible: false,
    actionList: [
      QVCommonHintAction.sure(localized('开始交易'), {
        onTap: async (close) => {
          if (await submit()) close(true)
        },
      }),
    ],
  })
  return answer ?? false
}

async function openAgreement(): Promise<void> {
  const isHere = stillHere()
  const url = await findServicePage('agreementUrl')
  if (url && isHere())
    await pushWebPage(`${url}?item=21&lan=${Localized.lanShortNameService}`, { title: localized('合约服务协议') })
}

const Tick = images['signup_policy.png']

const Agreement = observer(({ inviteCode }: { inviteCode?: TextController }) => (
  <div className="flex flex-col gap-12 text-left text-13">
    <p>
      {localized(
        'QV合约提供的衍生品交易服务具有高杠杆和高风险性，放大数倍的风险和收益，使用合约交易前请阅读并同意《合约服务协议》;',
      )}
    </p>
    {inviteCode && <CommonTextField controller={inviteCode} placeholder={localized('邀请码（选填）')} />}
    <button type="button" className="flex min-h-32 items-center gap-5 text-left text-12" onClick={openAgreement}>
      <Tick className="size-15 shrink-0" />
      <span>
        {localized('合约风险提示')} <span className="text-red">《{localized('合约服务协议')}》</span>
      </span>
    </button>
  </div>
))

const showGuide = () =>
  showQVEDialog('FuturesGuideDialog', async (close) => {
    const { FuturesGuideDialog } = await import('./FuturesGuideDialog')
    return <FuturesGuideDialog close={() => close()} />
  })
