import { Hono } from 'hono'
import { readToken } from '../auth'
import type { Keys } from '../keys'
import type { World } from '../world/World'

/** What the chat product's own server tells clients. */
export const chatServer = (world: () => World, keys: Keys): Hono =>
  new Hono()
    // Who invites those who name nobody.
    .get('/gateway/:host/parley/css/getString', (c) =>
      c.text(world().people.find('full@example.com')?.invitationCode ?? ''),
    )
    // Takes a user's choice to be told of messages or not. As long as nobody writes any, nothing follows from it.
    .post('/gateway/:host/parley/css/msgNotifySetting', async (c) => {
      const { token = '', qvUserUid } = await c.req.json()
      const session = readToken(keys, token, world().people)
      return session && session.user.userId === qvUserUid
        ? c.json({ code: '000000', message: '', returnValue: '{}' })
        : c.json({ code: '100001', message: 'Please sign in again' })
    })
