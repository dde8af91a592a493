import type { PageState } from 'platform/PageState'
import { listOf, type Read, record, text, textOrEmpty } from 'platform/read'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { General, type QVNetworkError } from '../network/General'
import { withLoading } from '../network/withLoading'
import { CommonToast } from '../widgets/CommonToast'

const Ticket = record({ uniqueId: text, server: textOrEmpty, serverMult: textOrEmpty })

const UploadedPicture = record({ filePath: textOrEmpty, url: textOrEmpty })
/** Where the exchange has put a picture: its path for other calls, its address for who looks at it. */
export type UploadedPicture = ReturnType<typeof UploadedPicture>

const letters = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ'

function imageName(): string {
  const random = Array.from(crypto.getRandomValues(new Uint32Array(4)), (number) => letters[number % letters.length])
  return `${random.join('')}${Date.now()}.png`
}

interface Purpose {
  /** "2" identity documents, "4" avatar, "5" another authenticator, "7" payment codes, "8" appeals. */
  type: string
  /** For who is not signed in yet. */
  userId?: string
  token?: string
  /** Whoever leaves it no longer wants to send anything. */
  page?: Pick<PageState, 'mounted'>
}

/**
 * Sends pictures to the exchange. It ends with a record for each, in their order, or with nothing: after a failure, which
 * the user has been told, and when the page has been left or another user has come.
 */
export const uploadPictures = (
  files: readonly File[],
  { type, page, ...who }: Purpose,
): Promise<UploadedPicture[] | undefined> =>
  withLoading(true, async () => {
    const session = QVUserInfoManager.sharedInstance
    const user = session.userId
    const isWanted = () => session.userId === user && page?.mounted !== false
    const ticket = await General.ask('zfile', 'uploadToken', who, Ticket, {
      showErrorToast: true,
      asGuest: who.token !== undefined,
    })
    if (!ticket || !isWanted()) return
    const isOne = files.length === 1
    const named = files.map((file) => new File([file], imageName(), { type: file.type }))
    const read: Read<UploadedPicture[]> = isOne ? (data) => [UploadedPicture(data)] : listOf(UploadedPicture)
    try {
      const server = isOne ? ticket.server : ticket.serverMult
      const { code, data } = await General.doUpload(server, named, { ...who, uniqueId: ticket.uniqueId, type }, read)
      if (!isWanted()) return
      // An avatar is shown by its address, and only "1" says that it was taken. Other pictures are named by their paths.
      const hasArrived = ({ url, filePath }: UploadedPicture) => (type === '4' ? url && code === '1' : filePath)
      if (data.length === files.length && data.every(hasArrived)) return data
      throw General.handleError(new Error('Not every picture has arrived'))
    } catch (error) {
      if (isWanted()) CommonToast.show((error as QVNetworkError).message)
    }
  })
