import { observer } from 'mobx-react-lite'
import { ask } from '../actions/alerts'
import { checkAuthLevel, checkMerchantProtection } from '../actions/QVECheckingUtils'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { isSale, payWaysOf, type QVOtcAdItem } from '../model/QVOtcAdItem'
import type { OrderForm } from './OrderForm'
import { PayWayIcon } from './PayWayIcon'
import { BesideForm } from './QVOtcPayView'

const Lock = images['icon_lock.png']

const isProtected = (ad: QVOtcAdItem) => !isSale(ad) && ad.hasOpenPriceProtect

/** Turns the form to another offer, when the user accepts what that changes and may trade on it. */
async function choose(form: OrderForm, ad: QVOtcAdItem): Promise<void> {
  if (ad.id !== form.ad.id) {
    const fits = form.amountFor(ad) === undefined && form.takesPayWay(ad)
    if (!fits && !(await ask(localized('fiatModule.amountHint'), localized('确定')))) return
    if (!(await checkAuthLevel(ad))) return
    if (isProtected(ad) && !(await checkMerchantProtection(ad.priceProtectLimit))) return
    form.chooseAd(ad)
  }
  form.beside = undefined
}

/** The other offers that could take the place of the one in the form. */
export const QVOTCChoiceAdView = observer(({ form }: { form: OrderForm }) => (
  <BesideForm
    form={form}
    title={localized('confirm.choice_dialog_title')}
    note={localized('confirm.choice_dialog_subtitle')}
  >
    {form.props.others?.map((ad) => (
      <button
        key={ad.id}
        type="button"
        aria-pressed={ad.id === form.ad.id}
        className={`relative flex flex-col divide-y divide-dark04 overflow-hidden rounded-4 border bg-dark03 px-10 text-left *:flex *:min-h-54 *:items-center *:gap-5 ${ad.id === form.ad.id ? 'border-main' : 'border-transparent'}`}
        onClick={() => choose(form, ad)}
      >
        {isProtected(ad) && (
          <span className="absolute top-0 left-0 h-18! min-h-0! rounded-4 bg-main px-4 text-label">
            <Lock className="size-10" />
          </span>
        )}
        <span>
          <span className="text-gray02">
            {localized('order.price')} ({ad.moneyUnit}/{ad.amountUnit})
          </span>
          {payWaysOf(ad).map((type) => (
            <PayWayIcon key={type} type={type} />
          ))}
          <span className="ml-auto font-medium text-18">{ad.price}</span>
        </span>
        <span>
          <span className="text-gray02">
            {localized('home.limit_title')} ({ad.moneyUnit})
          </span>
          <span className="ml-auto text-16">
            {ad.minMoney}-{ad.maxMoney2}
          </span>
        </span>
      </button>
    ))}
  </BesideForm>
))
