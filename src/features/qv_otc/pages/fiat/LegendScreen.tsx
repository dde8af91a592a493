import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { settings } from 'platform/settings'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonCard } from 'qv_common/widgets/CommonCard'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getLegendParams } from '../../calls/fiat'
import { openLegendsTrading } from '../../openPages'

const Legend = images['icon_legends.png']
const Close = images['icon_close.png']

export class LegendScreenState extends PageState {
  /** Stays when the disclaimer is closed, until the partner's page opens. */
  hasAgreed = false

  readonly buy = signedIn(() => showQVEDialog<void>('Disclaimer', (close) => <Disclaimer page={this} close={close} />))

  /** Opens the partner's page with what the exchange signs for it. After a failure the user can try again. */
  async getCredentials(close: () => void): Promise<void> {
    if (!this.hasAgreed) return
    const params = await getLegendParams()
    if (!params || !this.mounted) return
    this.hasAgreed = false
    close()
    void openLegendsTrading({ params })
  }
}

/** Buying coins with a bank card, from a partner. */
export const LegendScreen = page(
  () => new LegendScreenState(),
  (page) => (
    <CommonPage title={localized('new.bankcard')} useLargeTitle={false} centerTitle className="pt-8">
      <div className="flex min-h-64 items-center gap-12 rounded-4 bg-dark03 px-16">
        <Legend className="size-24 shrink-0 text-main" />
        <span className="min-w-0 flex-1 font-medium text-14 text-white01">{localized('legend_trading')}</span>
        <CommonButton buttonSize="SMALLER" className="px-12" onClick={() => page.buy()}>
          {localized('buy_digital_currencies')}
        </CommonButton>
      </div>
    </CommonPage>
  ),
)

const Disclaimer = observer(({ page, close }: { page: LegendScreenState; close: () => void }) => {
  const support = () => {
    const title = localized('customer_service')
    void pushWebPage(`${settings.legendSupport}/hc/en-us/requests/new`, { title, isForeign: true })
  }
  return (
    <CommonCard
      title={localized('disclaimer')}
      style={{ position: 'relative' }}
      footer={
        <CommonButton look={page.hasAgreed ? 'theme' : 'gray'} onClick={() => page.getCredentials(close)}>
          {localized('purchase')}
        </CommonButton>
      }
    >
      <button
        type="button"
        aria-label={commonLocalized('close')}
        className="absolute top-14 right-8 grid size-44 place-items-center text-gray02"
        onClick={close}
      >
        <Close className="size-17" />
      </button>
      <p className="text-pretty">
        {localized('legends_txt1')}{' '}
        <button type="button" className="relative text-red after:absolute after:-inset-12" onClick={support}>
          {localized('legend_trading_customer_service')}
        </button>
        {localized('legends_txt2')}
      </p>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the box is inside */}
      <label className="mt-12 flex min-h-40 items-center gap-8 text-12">
        <CommonSelectBox
          aria-label={localized('disclaimer_txt')}
          value={page.hasAgreed}
          onChange={(value) => {
            page.hasAgreed = value
          }}
        />
        {localized('disclaimer_txt')}
      </label>
    </CommonCard>
  )
})
