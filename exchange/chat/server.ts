import { Hono } from 'hono'
import { decryptText } from '../auth'
import type { Keys } from '../keys'
import { Refused } from '../world/Refused'
import type { User } from '../world/users'
import type { World } from '../world/World'
import { wearMedal } from './contacts'
import { balances, needsCode, packetDetail, packetRecords, sendCouponMessage, sendPacket } from './redPackets'

export interface ChatCall {
  world: World
  user: User
  values: Record<string, string>
  /** Reads what the client has encrypted. */
  decrypt(text: string): string
}

/** The chat server's operations: the number of the job, then that of the action. */
const operations: Record<string, (call: ChatCall) => object | undefined> = {
  '1/35': wearMedal,
  '12/7': sendPacket,
  '12/8': packetDetail,
  '12/10': packetRecords,
  '12/11': balances,
  '12/12': needsCode,
  '12/13': sendCouponMessage,
}

/** The chat product's server as clients see it: one address for all operations, and the native engine's headers. */
export const chatEngine = (world: () => World, keys: Keys): Hono =>
  new Hono()
    // People have the same picture in the chat as in the exchange.
    .get('/gateway/:host/parley/download', (c) => {
      const picture = world().people.get(c.req.query('user_uid') ?? '')?.headUrl
      if (!picture) return c.notFound()
      const { host, pathname } = new URL(picture)
      return c.redirect(`/gateway/${host}${pathname}`)
    })
    .post('/gateway/:host/parley/sdk', async (c) => {
      const { jobDispatchId, actionId, newData, appLang } = await c.req.json()
      try {
        const user = world().people.get(c.req.header('chat-user') ?? '')
        if (!user) throw new Refused('100003', { zh: '请重新登录', en: 'Please sign in again' })
        const operation = operations[`${jobDispatchId}/${actionId}`]
        if (!operation) throw new Refused('100002', `The chat server does not know ${jobDispatchId}/${actionId}`)
        const decrypt = (text: string) => decryptText(keys, text)
        const data = operation({ world: world(), user, values: JSON.parse(newData), decrypt })
        return c.json({ code: '000000', message: 'OK', returnValue: data && JSON.stringify(data) })
      } catch (error) {
        if (!(error instanceof Refused)) throw error
        console.log(`Refused chat ${jobDispatchId}/${actionId}: ${error.message}`)
        const { text } = error
        return c.json({
          code: error.code,
          message: typeof text === 'string' ? text : appLang === 1 ? text.zh : text.en,
        })
      }
    })
