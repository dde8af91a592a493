import { observer } from 'mobx-react-lite'
import { allowOrientation } from 'platform/device'
import { type End, PageState, page } from 'platform/PageState'
import { frameAddress } from 'platform/webFrame'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { commonBridge, strangerAt } from '../mixin/CommonJSMethodMixin'
import { QVNavigator } from '../navigator/QVNavigator'
import { HostTitle } from '../webview/HostTitle'
import { OpenOutside } from '../webview/OpenOutside'
import { WebFrame } from '../webview/WebFrame'
import { AppBarButton, CommonAppBar } from './CommonAppBar'
import type { WebPage } from './pushWebPage'

/** Tells the page the language and the appearance of the client. */
export const formatUrl = (url: string): string =>
  `${url}${url.includes('?') ? '&' : '?'}lang=${Localized.symbol}&theme=${ThemeManager.style}`

/** Goes back inside the web page, and leaves it at its start: what a frame has shown stands in the same history. */
export function goBackInWebPage(): void {
  // The first page of a window has nobody who closes it at its start.
  if (!QVNavigator.canPop) {
    const leave = () => QVNavigator.pop()
    addEventListener('popstate', leave, { once: true })
    setTimeout(() => removeEventListener('popstate', leave), 500)
  }
  history.back()
}

let turning = 0

/** Lets the screen turn until the returned end is called, which changes nothing while another web page lies below. */
export function turnFreely(): End {
  turning++
  void allowOrientation('any')
  return () => {
    if (--turning === 0) void allowOrientation('portrait')
  }
}

class CommonWebViewState extends PageState {
  loading: boolean
  isShown = true
  /** Kept, since another appearance must not load the page anew. */
  readonly address: string
  /** Whose page it is, where nobody in the client has said what it is. */
  readonly stranger?: string

  constructor({ url, title }: WebPage) {
    super()
    this.stranger = title === undefined ? strangerAt(url) : undefined
    this.address = formatUrl(url)
    this.loading = frameAddress(this.address) !== undefined
  }

  override initState(): void {
    this.own(turnFreely())
  }
}

/** A frame does not tell how far it is, so the bar only moves as long as it loads. */
const LoadingBar = observer(() => (
  <i className="absolute inset-x-0 top-0 h-3 origin-left scale-x-90 bg-red transition-transform duration-[8s] ease-out starting:scale-x-0" />
))

const Close = images['title_close.png']

/** A web address inside the client. The exchange's own pages may ask things of it. */
export const CommonWebView = page(
  (props: WebPage) => new CommonWebViewState(props),
  (state, { title = state.stranger ?? '', hideAppBar, isForeign }) => (
    <main className="flex h-full flex-col bg-dark02">
      {!hideAppBar && (
        <CommonAppBar
          centerTitle
          useLargeTitle={false}
          title={title}
          titleView={state.stranger && <HostTitle host={state.stranger} />}
          backCallback={goBackInWebPage}
          actions={
            <AppBarButton aria-label={commonLocalized('close')} onClick={() => QVNavigator.pop()}>
              <Close className="size-24" />
            </AppBarButton>
          }
        />
      )}
      {(hideAppBar || !title) && <h1 className="sr-only">{title || commonLocalized('web_page')}</h1>}
      {!state.isShown && <OpenOutside url={state.address} />}
      <div className="relative min-h-0 grow">
        {state.loading && !hideAppBar && <LoadingBar />}
        <WebFrame
          url={state.address}
          title={title || commonLocalized('web_page')}
          bridge={isForeign ? undefined : commonBridge}
          isStranger={!!state.stranger}
          onLoad={() => {
            state.loading = false
          }}
          onShown={(isShown) => {
            state.isShown = isShown
          }}
        />
      </div>
    </main>
  ),
)
