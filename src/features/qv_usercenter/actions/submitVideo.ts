import { device } from 'platform/device'
import { files } from 'platform/files'
import { done, record, text, textOrEmpty } from 'platform/read'
import { currentUserId } from 'qv_common/model/currentUser'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { LogUtil } from 'qv_common/utils/LogUtil'
import { recordVerification } from '../calls/recordVerification'

/** The film that the host has made, and whom it shall prove. */
const FilmedIdentity = record({
  filePath: text,
  msgInVideo: text,
  frontalImg: text,
  backImg: text,
  country: text,
  countryCode: text,
  realName: text,
  cardType: text,
  cardId: text,
})
const Ticket = record({ uniqueId: text, server: text })
const Uploaded = record({ url: textOrEmpty })

interface Answer {
  isSuc: boolean
  message: string
  /** The host shall go on to the page that says what became of it. */
  gotoAuthState: boolean
  key?: string
}
const failed = (message: string): Answer => ({ isSuc: false, message, gotoAuthState: false })
const asAnswer = (error: QVNetworkError) => error

async function submit(args: unknown): Promise<Answer | undefined> {
  const { token } = QVUserInfoManager.sharedInstance
  const userId = currentUserId() ?? ''
  const ticket = await General.ask('zfile', 'uploadToken', {}, Ticket)
  if (!ticket) return

  const { filePath, cardId, ...identity } = FilmedIdentity(args)
  const key = `video/${device.isIOS ? 'ios' : 'android'}_${userId}_${Date.now()}.mp4`
  const film = await files.open(filePath)
  if (!film) throw new Error(`There is no film at ${filePath}`)
  const form = { uniqueId: ticket.uniqueId, type: '40', name: key, userId, token }
  const upload = await General.doUpload(ticket.server, [new File([film], key)], form, (data) => data).catch(asAnswer)
  if (upload.code !== '1' || !Uploaded(upload.data).url) return failed(upload.message)

  if ((currentUserId() ?? '') !== userId) throw new Error('It shows the user of another account')
  const params = { ...identity, userId, videoUrl: key, doucumentNumber: cardId, type: '2', oss: 'true' }
  const { code, message } = await General.doRequest('newkyc', 'kycRequest', params, done).catch(asAnswer)
  if (code !== '1000') return failed(message)
  recordVerification(identity.country)
  return { isSuc: true, message, gotoAuthState: true, key }
}

async function removeFilm(args: unknown): Promise<void> {
  try {
    await files.remove(record({ filePath: text })(args).filePath)
  } catch (error) {
    LogUtil.e(`The film of a user stays on the device: ${error}`)
  }
}

/** Hands in what the host's liveness screen has filmed; without a place to send it, the host gets no answer. */
export async function submitVideo(args: unknown): Promise<Answer | undefined> {
  const userId = currentUserId()
  const answer = await submit(args).catch((error) => {
    LogUtil.e(`The film could not be handed in: ${error}`)
    return failed('upload exception')
  })
  // After a failure the same user may try again with it; nobody else may.
  if (answer?.isSuc || currentUserId() !== userId) await removeFilm(args)
  return answer
}
