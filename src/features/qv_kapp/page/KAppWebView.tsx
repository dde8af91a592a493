import { Ellipsis } from 'lucide-react'
import { allowOrientation } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import { or, text } from 'platform/read'
import { images } from 'qv_common/assets/images'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { commonJSMethods } from 'qv_common/mixin/CommonJSMethodMixin'
import { EncryptUtils } from 'qv_common/network/EncryptUtils'
import { General } from 'qv_common/network/General'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { type BridgeRules, jsMethod } from 'qv_common/webview/scriptBridge'
import { WebFrame } from 'qv_common/webview/WebFrame'
import { formatUrl, goBackInWebPage } from 'qv_common/widgets/CommonWebView'
import { localized } from '../common/localized'
import type { KAppDetail } from '../model/KAppDetail'

const Back = images['appbar_back.png']

interface Props {
  detail: KAppDetail
  /** Where the installed package is shown: its own origin. */
  address: string
}

class KAppWebViewState extends PageState {
  readonly url: string
  readonly bridge: BridgeRules

  constructor({ detail: { appId }, address }: Props) {
    super()
    this.url = formatUrl(`${address}/index.html`)
    const { doRequest, getQVUserInfo, moduleJump, getApiInfo } = commonJSMethods
    const getKAppToken = async () => {
      const datas = await General.ask('vip', 'generateKappToken', { appId: String(appId) }, (data) => ({ data }))
      return JSON.stringify(datas ? { isSuccess: true, datas: datas.data } : { isSuccess: false })
    }
    this.bridge = {
      methods: {
        ...(doRequest && { doRequest }),
        ...(getQVUserInfo && { getQVUserInfo }),
        ...(moduleJump && { moduleJump }),
        ...(getApiInfo && { getApiInfo }),
        getEncryptPwd: jsMethod({ unencryptedPwd: or(text, '') }, ({ unencryptedPwd }) =>
          EncryptUtils.encrypt(unencryptedPwd),
        ),
        getServerDomain: jsMethod({}, () => JSON.stringify({ result: WorldIpTool.getDomain() })),
        getKAppToken: jsMethod({}, getKAppToken),
      },
      trusts: (origin) => origin === new URL(address).origin,
    }
  }

  override initState(): void {
    void allowOrientation('any')
    this.own(() => void allowOrientation('portrait'))
  }
}

/** An installed mini-app. It knows the user and can open the client's pages, but never sees its storage. */
export const KAppWebView = page(
  (props: Props) => new KAppWebViewState(props),
  (page, { detail }) => (
    <main className="relative h-full bg-dark01">
      <WebFrame url={page.url} title={detail.name} bridge={page.bridge} />
      <div className="pointer-events-none absolute inset-x-12 top-[calc(env(safe-area-inset-top)+6*var(--spacing))] flex justify-between text-white01 *:pointer-events-auto">
        <button
          type="button"
          aria-label={commonLocalized('back')}
          className="grid size-44 place-items-center rounded-22 bg-dark02/70"
          onClick={goBackInWebPage}
        >
          <Back className="size-24" />
        </button>
        <button
          type="button"
          aria-label={localized('更多')}
          className="grid h-44 w-60 place-items-center rounded-22 border bg-dark02/70"
        >
          <Ellipsis className="size-24" />
        </button>
      </div>
    </main>
  ),
)
