import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withErrors } from 'qv_common/network/withLoading'
import { signedIn } from 'qv_common/utils/signedIn'
import { coinInfoMap, requestSpotAllCurrencyList } from '../calls/CoinBalance'
import { openTopUp, openWithdrawal } from '../openPages'
import { chooseSpotCoin, type Moving, tellPaused } from './pickers'

const open = { topUp: signedIn(openTopUp), withdrawal: signedIn(openWithdrawal) }

/** Opens the page that deposits or withdraws a coin, if the exchange has it open for that. */
export async function openMoving(moving: Moving, coin: string): Promise<void> {
  const find = () => coinInfoMap.get(coin.toUpperCase())
  const isHere = stillHere()
  if (!find() && !((await requestSpotAllCurrencyList(withErrors)) && isHere())) return
  const found = find()
  const isOpen = moving === 'topUp' ? found?.isCanRecharge : found?.isCanWithdraw
  if (found && isOpen) await open[moving]({ coin: found.currencyType })
  // The name may come from a link, which could say anything in the client's own words.
  else if (found || /^[a-z\d]{1,12}$/i.test(coin)) tellPaused(coin, moving)
}

/** Lets the user choose the coin first. */
export async function chooseMoving(moving: Moving): Promise<void> {
  const coin = await chooseSpotCoin(moving)
  if (coin) await open[moving]({ coin })
}
