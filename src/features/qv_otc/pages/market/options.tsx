import { QVMenuDialog } from 'qv_common/dialog/QVMenuDialog'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withErrors } from 'qv_common/network/withLoading'
import { signedIn } from 'qv_common/utils/signedIn'
import { ask } from '../../actions/alerts'
import { newCheckAdvancedAuthen } from '../../actions/QVECheckingUtils'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isMerchant } from '../../model/QVOtcUser'
import {
  openMerchantApplyPage,
  openMineInfoPage,
  openMyAdPage,
  openOrderHomePage,
  openPaymentListPage,
} from '../../openPages'
import { otcSession } from '../../stores/session'
import type { OTCHomePageState } from './OTCHomePage'

/** The user's orders, to be filtered by what is traded here. */
export const openOrders = signedIn(({ sides, fiats }: OTCHomePageState) =>
  openOrderHomePage({
    coins: sides?.buy.coins.map(({ coin }) => coin),
    fiats: fiats.map(({ showName }) => showName),
  }),
)

/** What else a user has here: accounts, the own profile, own offers. */
export async function openOptions(button: Element): Promise<void> {
  const options = [
    {
      identify: 'PaySetting',
      icon: images['icon_otc_payement_setting.png'],
      title: localized('home.home_action_otc_payment'),
      open: async () => {
        if (await newCheckAdvancedAuthen()) await openPaymentListPage()
      },
    },
    {
      identify: 'UserInfo',
      icon: images['icon_my_user_info.png'],
      title: localized('new.p2p_user_center'),
      open: () => openMineInfoPage(),
    },
    { identify: 'MyAd', icon: images['icon_my_ad.png'], title: localized('home.home_action_my_ad'), open: openMyAds },
  ]
  const chosen = await QVMenuDialog.show(options, button)
  const option = options.find(({ identify }) => identify === chosen?.identify)
  if (option) await signedIn(option.open as () => Promise<unknown>)()
}

/** Merchants alone have offers of their own. */
async function openMyAds(): Promise<void> {
  const isHere = stillHere()
  const user = await otcSession().requestMerchantInfo(withErrors)
  if (!user || !isHere()) return
  if (isMerchant(user)) await openMyAdPage()
  else if (await ask(localized('home.home_non_merchant_toast'), localized('home.home_action_applicant_merchant')))
    await openMerchantApplyPage()
}
