import { asTextOrEmpty, listOf, record, text, textOrEmpty } from 'platform/read'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'

/** A bank at which somebody can have an account. */
const QVBankModel = record({ id: asTextOrEmpty, name: text, img: textOrEmpty })
export type QVBankModel = ReturnType<typeof QVBankModel>
const Reply = record({ rechargeBanks: listOf(QVBankModel) })

/** The banks, or those of Vietnam alone; nothing on a failure. */
export async function getBankList(isVietnam = false): Promise<readonly QVBankModel[] | undefined> {
  const params = { version: '', uses: '1', payType: isVietnam ? '21' : undefined }
  return (await OTCNetworkUtils.ask('getRechargeBank', params, Reply, { showErrorToast: false }))?.rechargeBanks
}

/** Some accounts have a bank's number where its name should be. */
export const bankNameOf = (name: string, banks?: readonly QVBankModel[]): string =>
  banks?.find(({ id }) => id === name)?.name ?? name
