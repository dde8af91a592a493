import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { TextController } from 'qv_common/widgets/TextController'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { openCardPurchasePage, openLegendPage, openWirePurchasePage } from '../openPages'
import { chooseCode } from './CardPurchasePage'
import { MoneyField, Unit } from './parts'

const Arrow = images['icon_arrow_right_gray.png']

class OTCFiatMainPageState extends PageState {
  readonly money = new TextController({ check: (text) => (Number(text) > 0 ? '' : localized('new.exceed_zero')) })
  fiat = 'USD'

  /** Goes on with the amount, if there is one. */
  go(open: (begun: { money: string; fiat: string }) => unknown): void {
    this.money.validate()
    if (this.money.isValid) open({ money: this.money.text, fiat: this.fiat })
  }
}

/** Buying coins with money from a bank. It stands alone or inside another page. */
export const OTCFiatMainPage = page(
  (_: { isPage?: boolean }) => new OTCFiatMainPageState(),
  (page, { isPage }) => (
    <section
      className={`${isPage ? '' : 'rounded-t-24'} flex h-full flex-col gap-12 overflow-y-auto bg-dark02 p-16 text-14 text-white01`}
    >
      {isPage && <CommonAppBar title={localized('new.spend')} useLargeTitle={false} className="-mx-16 -mt-16" />}
      <MoneyField controller={page.money}>
        <Unit
          onTap={async () => {
            page.fiat = await chooseCode('fiats', page.fiat)
          }}
        >
          {page.fiat}
        </Unit>
      </MoneyField>
      <h2 className="mt-8 font-medium text-16">{localized('new.start_to_pay')}</h2>
      {page.fiat === 'USD' && (
        <Way
          title={localized('new.wire_transfer')}
          note={localized('new.better_price')}
          onTap={() => page.go(openWirePurchasePage)}
        />
      )}
      <Way
        title="Visa & Mastercard"
        note={localized('new.debit_credit_card_buy')}
        onTap={() => page.go(openCardPurchasePage)}
      />
      <Way
        title={localized('new.bankcard')}
        note={localized('quick_pay_with_legend_trading')}
        onTap={() => openLegendPage()}
      />
    </section>
  ),
)

const Way = observer(({ title, note, onTap }: { title: string; note: string; onTap: () => void }) => (
  <button
    type="button"
    className="flex min-h-80 items-center justify-between rounded-4 bg-dark03 px-16 text-left"
    onClick={onTap}
  >
    <span className="font-medium text-16">
      {title}
      <span className="mt-4 block font-normal text-12 text-gray02">{note}</span>
    </span>
    <Arrow className="size-20 text-gray02" />
  </button>
))
