import { listOf, or, type Read, record, text } from 'platform/read'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { CommonToast } from 'qv_common/widgets/CommonToast'

const CredentialsModel = record({ uniqueId: text, server: or(text, ''), serverMult: or(text, '') })

const LoginFileUrlModel = record({ filePath: or(text, undefined) })
/** Where the exchange has put a file. */
export type LoginFileUrlModel = ReturnType<typeof LoginFileUrlModel>

const letters = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ'

function imageName(): string {
  const random = Array.from(crypto.getRandomValues(new Uint32Array(4)), (number) => letters[number % letters.length])
  return `${random.join('')}${Date.now()}.png`
}

/** Uploads pictures for who is not signed in yet. */
export const QVLoginFileStore = {
  /** Ends with a record for each file, in their order, or with nothing after a failure, which the user has been told. */
  async uploadCommonImage(
    files: readonly File[],
    userId: string,
    token: string,
  ): Promise<LoginFileUrlModel[] | undefined> {
    const shown = { showLoading: true, showErrorToast: true }
    const credentials = await General.ask('zfile', 'uploadToken', { userId, token }, CredentialsModel, shown)
    if (!credentials) return
    const { uniqueId, server, serverMult } = credentials
    const named = files.map((file) => new File([file], imageName(), { type: file.type }))
    const isOne = files.length === 1
    const read: Read<LoginFileUrlModel[]> = isOne ? (data) => [LoginFileUrlModel(data)] : listOf(LoginFileUrlModel)
    return General.doUpload(isOne ? server : serverMult, named, { uniqueId, type: '5' }, read, shown).then(
      ({ data }) => data,
      (error: QVNetworkError) => {
        CommonToast.show(error.message)
        return undefined
      },
    )
  },
}
