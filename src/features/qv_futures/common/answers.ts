import type { ContractAnswer } from 'qv_common/network/FuturesGeneral'
import type { ShownOptions } from 'qv_common/network/withLoading'

// How a change shows itself while it is on its way and when it has been answered.

export const withMessage: ShownOptions = { showLoading: true, showMessageToast: true }
export const withErrors: ShownOptions = { showLoading: true, showErrorToast: true }

/** For those who only want to know whether it was done. */
export const done = async (answer: ContractAnswer): Promise<boolean> => {
  const code = (await answer)?.code
  return code === '10000' || code === '0'
}
