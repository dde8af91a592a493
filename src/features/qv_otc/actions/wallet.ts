import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { localized } from '../assets/localized'

/** The account that gets what is bought: the spot account, or the futures account. */
export type Wallet = '0' | '1'

const names = { '0': 'shortcut.selected_wallet_spot', '1': 'shortcut.selected_wallet_futures' } as const
export const walletName = (wallet: Wallet): string => localized(names[wallet])

/** Ends with the one that the user taps, or with the same one. */
export async function chooseWallet(wallet: Wallet): Promise<Wallet> {
  const items = (['0', '1'] as const).map((identify) => ({ identify, text: walletName(identify) }))
  return (await QVActionDialog.show(items, wallet)) ?? wallet
}
