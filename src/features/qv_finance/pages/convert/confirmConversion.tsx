import { showQVEActionDialog } from 'qv_common/navigator/QVNavigator'
import type { QuoteProps } from './Quote'

/** Ends with the last price and whether coins were converted, or with nothing when the user turns away. */
export const confirmConversion = (quote: Omit<QuoteProps, 'close'>) =>
  showQVEActionDialog<{ price: number; isDone: boolean }>('FinanceConvertConfirmDialog', async (close) => {
    const { FinanceConvertConfirmDialog } = await import('./FinanceConvertConfirmDialog')
    return <FinanceConvertConfirmDialog {...quote} close={close} />
  })
