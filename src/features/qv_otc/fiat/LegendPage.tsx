import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { or, record, text } from 'platform/read'
import { settings } from 'platform/settings'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../common/localized'
import { OTCFrame } from '../component/OTCFrame'

const value = or(text, 'null')
const Params = record({
  timestamp: value,
  signature: value,
  APP_ID: value,
  APP_UID: value,
  APP_URL: value,
  APP_KEY: value,
})

const quoted = (text: string) => text.replace(/[&"<>]/g, (letter) => `&#${letter.charCodeAt(0)};`)

/** The partner's component with what the exchange has signed for it. Every value is quoted. */
function pageFor(params: ReturnType<typeof Params>): string {
  const site = `https://m.${WorldIpTool.getDomain()}/${Localized.language}/assets/account/present`
  const attributes = {
    'url-assets': site,
    'url-deposit': `${site}/payin`,
    timestamp: params.timestamp,
    signature: params.signature,
    'app-id': params.APP_ID,
    'app-uid': params.APP_UID,
    'app-url': params.APP_URL,
    'app-key': params.APP_KEY,
    title: 'null',
    lang: Localized.language,
  }
  const written = Object.entries(attributes).map(([name, value]) => `${name}="${quoted(value)}"`)
  const scripts = settings.legendScripts.split(' ').filter(Boolean)
  return `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="referrer" content="strict-origin-when-cross-origin">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body { align-items: flex-start; background: #f6fafa; display: flex; justify-content: center; min-height: 100%; margin: 0; width: 100% }</style>
${scripts.map((url) => `<script src="${quoted(url)}"></script>`).join('')}
<legend-trade no-sell ${written.join(' ')}></legend-trade></html>`
}

class LegendPageState extends PageState {
  hasAgreed = false

  async buy(): Promise<void> {
    if (!QVUserInfoManager.sharedInstance.isLogin) {
      await QVModuleService.pushPage('qv_login', 'LoginPage')
      return
    }
    const goesOn = await QVCommonHintDialog.showDefaultWithIcon({ contentView: <Disclaimer page={this} /> })
    if (!goesOn || !this.hasAgreed) return
    const host = `https://vip.${WorldIpTool.getDomain()}/api/m/legendtrading/V1_0/` as const
    const params = await General.doRequest(host, 'legendPageParams', {}, Params, {
      showLoading: true,
      showErrorToast: true,
    }).catch(() => undefined)
    if (!params) return
    this.hasAgreed = false
    const html = pageFor(params.data)
    await pushPage('LegendsTrading', () => (
      <main className="flex h-full flex-col bg-dark02">
        <CommonAppBar title="Legends Trading" useLargeTitle={false} centerTitle />
        <iframe
          title="Legends Trading"
          srcDoc={html}
          // Without an origin of its own it sees nothing of the client's.
          sandbox="allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox"
          className="min-h-0 w-full flex-1 border-0"
        />
      </main>
    ))
  }
}

/** Buying coins with a bank card, in a partner's own window. */
export const LegendPage = page(
  () => new LegendPageState(),
  (page) => (
    <OTCFrame
      title={localized('new.bankcard')}
      button={localized('buy_digital_currencies')}
      onButton={() => page.buy()}
    >
      <p className="rounded-4 bg-dark03 p-16 font-medium text-16">
        {localized('legend_trading')}
        <span className="mt-4 block font-normal text-12 text-gray02">{localized('quick_pay_with_legend_trading')}</span>
      </p>
    </OTCFrame>
  ),
)

const Disclaimer = observer(({ page }: { page: LegendPageState }) => (
  <div className="text-left">
    <h2 className="mb-8 text-center font-medium text-16">{localized('disclaimer')}</h2>
    {localized('legends_txt1')}
    {/* biome-ignore lint/a11y/noLabelWithoutControl: the box is inside */}
    <label className="mt-8 flex min-h-40 items-center gap-8 text-white01">
      <CommonSelectBox
        aria-label={localized('disclaimer_txt')}
        value={page.hasAgreed}
        onChange={(value) => {
          page.hasAgreed = value
        }}
      />
      {localized('disclaimer_txt')}
    </label>
  </div>
))
