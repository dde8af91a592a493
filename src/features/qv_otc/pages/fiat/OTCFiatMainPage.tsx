import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { settings } from 'platform/settings'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { TextController } from 'qv_common/widgets/TextController'
import type { ComponentType } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openCardPurchasePage, openCodeSelect, openLegendPage, openWirePurchasePage } from '../../openPages'
import { MoneyField, Unit } from './parts'

const Arrow = images['icon_arrow_right_gray.png']

export class OTCFiatMainPageState extends PageState {
  readonly money = new TextController()
  fiat = 'USD'

  /** Says so at once when the amount can't be one; without any there is nothing to say yet. */
  readonly checkMoney = (): void => {
    this.money.tips = this.money.text && !this.hasMoney ? localized('new.exceed_zero') : ''
  }
  private get hasMoney(): boolean {
    return Number(this.money.text) > 0
  }

  /** Goes on with the amount. Its fiat is chosen anew there. */
  go(open: (begun: { money: string }) => unknown): void {
    if (this.hasMoney) open({ money: this.money.text })
    else this.money.tips = localized('new.exceed_zero')
  }

  /** The partner asks for the amount himself. */
  goToBankCard(): void {
    this.money.tips = ''
    void openLegendPage()
  }

  async selectFiat(): Promise<void> {
    this.fiat = (await openCodeSelect({ kind: 'fiats', chosen: this.fiat })) ?? this.fiat
  }
}

/** Buying coins with money from a bank. It stands inside another page, or with a bar above it as one of its own. */
export const OTCFiatMainPage = page(
  (_: { isPage?: boolean }) => new OTCFiatMainPageState(),
  (page, { isPage }) => (
    <div className="flex h-full flex-col bg-dark01">
      {isPage && (
        <CommonAppBar
          title={localized('buy_digital_currencies')}
          useLargeTitle={false}
          centerTitle
          className="bg-dark01"
        />
      )}
      <section className="min-h-0 flex-1 overflow-y-auto rounded-t-24 bg-dark02 px-16 pt-12 pb-[calc(var(--foot)+16px)]">
        <MoneyField controller={page.money} onChange={page.checkMoney}>
          <Unit onTap={() => page.selectFiat()}>{page.fiat}</Unit>
        </MoneyField>
        <h2 className="pt-24 pb-12 font-medium text-16 text-white01">{localized('new.start_to_pay')}</h2>
        {page.fiat === 'USD' && (
          <Way
            title={localized('new.wire_transfer')}
            note={localized('new.better_price')}
            icon={images['icon_T:t.png']}
            onTap={() => page.go(openWirePurchasePage)}
          />
        )}
        <Way
          title="Visa&Master"
          note={localized('new.debit_credit_card_buy')}
          icon={images['icon_visa.png']}
          onTap={() => page.go(openCardPurchasePage)}
        />
        {settings.legendComponent && (
          <Way
            title={localized('new.bankcard')}
            note={localized('quick_pay_with_legend_trading')}
            icon={images['icon_legends.png']}
            onTap={() => page.goToBankCard()}
          />
        )}
      </section>
    </div>
  ),
)

interface WayProps {
  title: string
  note: string
  icon: ComponentType<{ className?: string }>
  onTap: () => void
}

const Way = observer(({ title, note, icon: Icon, onTap }: WayProps) => (
  <button
    type="button"
    className="mb-12 flex min-h-88 w-full items-center justify-between gap-12 rounded-4 bg-dark03 px-16 text-left pressed:opacity-60"
    onClick={onTap}
  >
    <span className="font-medium text-16 text-white02">
      <span className="flex items-center gap-8">
        {title}
        <Icon className="size-18 text-main" />
      </span>
      <span className="mt-4 block font-normal text-12 text-gray02">{note}</span>
    </span>
    <Arrow className="size-20 shrink-0 text-gray02" />
  </button>
))
