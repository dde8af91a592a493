import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { images as commonImages } from 'qv_common/assets/images'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import type { BridgeRules } from 'qv_common/webview/scriptBridge'
import { WebFrame } from 'qv_common/webview/WebFrame'
import { formatUrl, goBackInWebPage, turnFreely } from 'qv_common/widgets/CommonWebView'
import { KAppManager } from '../../actions/KAppManager'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { KAppDetail } from '../../model/KAppDetail'
import { openKAppDetail } from '../../openPages'
import { kappBridge } from './kappBridge'

const Back = commonImages['appbar_back.png']
const Menu = images['icon_kapp_menu.png']

interface Props {
  detail: KAppDetail
  /** Where the installed package is shown: its own origin. */
  address: string
}

class KAppWebViewState extends PageState {
  /** Kept, since another appearance must not load the page anew. */
  readonly url: string
  readonly bridge: BridgeRules

  constructor({ detail, address }: Props) {
    super()
    this.url = formatUrl(`${address}/index.html`)
    this.bridge = kappBridge(detail.appId, new URL(address).origin)
  }

  override initState(): void {
    this.own(turnFreely())
  }
}

/** Lies over the mini-app, which has the whole screen. */
const Capsule = observer(({ detail }: { detail: KAppDetail }) => (
  <div className="pointer-events-none absolute inset-x-12 top-[calc(env(safe-area-inset-top)+6*var(--spacing))] flex justify-between text-white01 *:pointer-events-auto">
    <button
      type="button"
      aria-label={commonLocalized('back')}
      className="grid size-44 place-items-center rounded-22 border border-dark04 bg-dark02/70"
      onClick={goBackInWebPage}
    >
      <Back className="size-24" />
    </button>
    <button
      type="button"
      aria-label={localized('更多')}
      className="grid h-44 w-60 place-items-center rounded-22 border border-dark04 bg-dark02/70"
      onClick={() => void openKAppDetail({ kAppDetail: detail })}
    >
      <Menu className="size-24" />
    </button>
  </div>
))

/** An installed mini-app. It knows the user and can open the client's pages, but never sees its storage. */
export const KAppWebView = page(
  (props: Props) => new KAppWebViewState(props),
  (page, { detail: opened }) => {
    // An update that is installed while it runs takes its files away: it begins anew.
    const detail = KAppManager.shownDetail(opened.appId) ?? opened
    return (
      <main className="relative h-full bg-dark01">
        <h1 className="sr-only">{detail.name}</h1>
        <WebFrame key={detail.lastVersionNo} url={page.url} title={detail.name} bridge={page.bridge} />
        <Capsule detail={detail} />
      </main>
    )
  },
)
