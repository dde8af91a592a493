import type { ContractAnswer } from 'qv_common/network/FuturesGeneral'

/** For those who only want to know whether it was done. */
export const wasDone = async (answer: ContractAnswer): Promise<boolean> => {
  const code = (await answer)?.code
  return code === '10000' || code === '0'
}
