import { observer } from 'mobx-react-lite'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { findServicePage } from 'qv_common/utils/servicePages'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import { FuturesUserRemoteService as service } from '../../common/FuturesUserRemoteService'
import { localized } from '../../common/localized'
import type { QVFuturesPageState } from './QVFuturesPageState'

/** Asks a user who is new to contracts to accept their terms whenever the page appears, then shows the way. */
export function followAgreement(page: QVFuturesPageState): void {
  // Who has agreed, as far as this page knows.
  let agreed = ''
  page.whileVisible(
    () => [QVUserInfoManager.sharedInstance.userInfo?.userId],
    (userId) => {
      if (!userId || userId === agreed) return
      let isHere = true
      void (async () => {
        const hasAgreed = await service.hasAgreeProtocol()
        const canBind = !hasAgreed && (await service.getCanBind())
        if (hasAgreed) agreed = userId
        else if (isHere && (await askToAgree(canBind))) {
          agreed = userId
          await showGuide()
        }
      })()
      return () => {
        isHere = false
      }
    },
  )
}

/** Ends with whether the user has agreed. A refusal leaves the question open. */
async function askToAgree(canBind: boolean): Promise<boolean> {
  const inviteCode = new TextController()
  const submit = async () => {
    const code = inviteCode.text.trim()
    if (code && !(await service.doBindRelation(code))) return false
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
  const url = await findServicePage('agreementUrl')
  if (url)
    await pushWebPage(`${url}?item=21&lan=${Localized.lanShortNameService}`, { title: localized('合约服务协议') })
}

const Agreement = observer(({ inviteCode }: { inviteCode?: TextController }) => (
  <div className="flex flex-col gap-12 text-left text-13">
    <p>
      {localized(
        'QV合约提供的衍生品交易服务具有高杠杆和高风险性，放大数倍的风险和收益，使用合约交易前请阅读并同意《合约服务协议》;',
      )}
    </p>
    {inviteCode && <CommonTextField controller={inviteCode} placeholder={localized('邀请码（选填）')} />}
    <button type="button" className="min-h-32 text-left text-12 text-red" onClick={() => void openAgreement()}>
      《{localized('合约服务协议')}》
    </button>
  </div>
))

const showGuide = () =>
  showQVEDialog('FuturesGuideDialog', async (close) => {
    const { FuturesGuideDialog } = await import('../../widgets/FuturesGuideDialog')
    return <FuturesGuideDialog close={() => close()} />
  })
