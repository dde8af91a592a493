import { PageState, page } from 'platform/PageState'
import { frameAddress } from 'platform/webFrame'
import { WebFrame } from 'qv_common/webview/WebFrame'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../assets/localized'

class FuturesPageWebViewState extends PageState {
  isLoading = true

  constructor(private readonly url: string) {
    super()
  }

  /** The page may show short messages: itself, and no other that it leads to. */
  override initState(): void {
    const { origin: own } = new URL(frameAddress(this.url) ?? location.href)
    const hear = ({ origin, data }: MessageEvent) => {
      const text = data?.messageHandler
      if (origin === own && origin !== location.origin && typeof text === 'string' && text !== '1')
        CommonToast.show(text)
    }
    addEventListener('message', hear)
    this.own(() => removeEventListener('message', hear))
  }
}

/** The pages of a trading competition. */
export const FuturesPageWebView = page(
  ({ url }: { url: string }) => new FuturesPageWebViewState(url),
  (page, { url }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('交易竞赛')} useLargeTitle={false} centerTitle />
      <div className="relative min-h-0 grow">
        <WebFrame
          url={url}
          title={localized('交易竞赛')}
          onLoad={() => {
            page.isLoading = false
          }}
        />
        {page.isLoading && <LoadingView className="absolute inset-0 bg-dark03" />}
      </div>
    </main>
  ),
)
