import { Hono } from 'hono'
import { plain } from '../shared/valuation'
import { type Chat, chatKinds } from '../world/Chats'
import { Refused } from '../world/Refused'
import type { World } from '../world/World'
import { contactMethods, followContacts, nameOf } from './contacts'
import { detailOf, packetFor } from './redPackets'

// The line between the chat product and its engine in the native host. Clients never call it: they ask the host.

export interface Ask {
  world: World
  userId: string
  values: Record<string, unknown>
  /** The one that `chatId` names. */
  chat: Chat
}

/** A chat as one of its members sees it in the list. */
function conversation(world: World, userId: string, chat: Chat) {
  const isOrder = chat.kind === 'order'
  const partner = isOrder || chat.kind === 'pair' ? [...chat.members].find((one) => one !== userId) : undefined
  const last = chat.messages.at(-1)
  return {
    chatId: isOrder ? chat.id : (partner ?? chat.id),
    chatType: chatKinds[chat.kind],
    orderId: isOrder ? chat.id : '',
    avatar: (partner && world.people.get(partner)?.headUrl) ?? '',
    chatName: [isOrder && chat.id, partner ? nameOf(world, partner) : chat.name].filter(Boolean).join(' '),
    message: last?.text ?? '',
    isPacket: !!last?.packet,
    time: last?.time ?? 0,
    unreadMsgCount: world.chats.unread(userId, chat),
    currencyAmount: '',
    alwaysTop: world.chats.place(userId, chat).isPinned,
    showLabelIndex: partner ? world.friends.medalOf(partner) : '',
  }
}

/** The bar over an order's chat: price, amount and money. */
function orderOf({ otc }: World, { kind, id }: Chat): string {
  const order = kind === 'order' && otc.orders.find((one) => String(one.id) === id)
  if (!order) return ''
  const { coin, fiat } = order.ad.market
  return `${plain(order.price)} ${fiat}  ·  ${plain(order.amount)} ${coin}  ·  ${plain(order.money)} ${fiat}`
}

const methods: Record<string, (ask: Ask) => unknown> = {
  ...contactMethods,
  // Clients show the official chat by themselves.
  list: ({ world, userId }) =>
    world.chats
      .of(userId)
      .filter(({ kind }) => kind !== 'official')
      .map((chat) => conversation(world, userId, chat)),
  coinChat: ({ world, values }) => world.chats.ofCoin(String(values.coin))?.id,
  coinOf: ({ world, values }) => world.chats.get(String(values.id))?.name,

  messages({ world, userId, chat }) {
    const place = world.chats.place(userId, chat)
    Object.assign(place, { read: chat.messages.at(-1)?.id ?? 0, isUnread: false })
    return {
      ...conversation(world, userId, chat),
      members: chat.members.size,
      order: orderOf(world, chat),
      messages: chat.messages.slice(-100).map((message) => ({
        ...message,
        name: message.from ? nameOf(world, message.from) : 'QV',
        isOwn: message.from === userId,
      })),
    }
  },
  say({ world, userId, chat, values }) {
    const { text = '', link, packet, picture, id: sentAs } = values as Partial<Record<string, string>>
    const isSaid = sentAs && chat.messages.some((one) => one.from === userId && one.sentAs === sentAs)
    if (!isSaid) world.chats.say(chat, userId, { text, link, packet, picture, sentAs })
  },
  mark({ world, userId, chat, values }) {
    const last = chat.messages.at(-1)?.id ?? 0
    const { isPinned, isRead, isGone } = values
    const place = world.chats.place(userId, chat)
    if (typeof isPinned === 'boolean') place.isPinned = isPinned
    if (typeof isRead === 'boolean') Object.assign(place, { read: isRead ? last : place.read, isUnread: !isRead })
    if (isGone) Object.assign(place, { gone: last, read: last })
  },
  /** What the user does with the code that the chat's web page shows. False when there is no such code. */
  scanLogin({ world, values }) {
    const code = String(values.code)
    if (!world.scanLogins.has(code)) return false
    world.scanLogins.set(code, values.state as 'scanned' | 'confirmed' | 'cancelled')
    return true
  },
  /** Opens a red packet: whoever does gets a share, if there is one left. A coupon is taken from the exchange itself. */
  openPacket({ world, userId, values }) {
    const packet = packetFor(world, userId, String(values.packet))
    if (packet.kind === 'chat' && (packet.groupId || packet.owner !== userId)) world.redPackets.take(packet, userId)
    return detailOf(world, packet, userId)
  },
}

export const chatLine = (world: () => World): Hono =>
  new Hono().post('/host/call/:method', async (c) => {
    const { userId = '', ...values } = await c.req.json()
    const { chats, people } = world()
    const name = c.req.param('method')
    try {
      if (!people.get(userId)) return c.json({ result: null })
      const method = methods[name]
      if (!method) throw new Refused('1002', `The chat has no ${name}`)
      const ask = {
        world: world(),
        userId,
        values,
        get chat() {
          return chats.find(userId, String(values.chatId))
        },
      }
      return c.json({ result: method(ask) ?? null })
    } catch (error) {
      return c.json({ error: String(error) })
    }
  })

/** Tells a user's engine what is said to them, until the returned end is called. */
export function followChats(world: World, userId: string, send: (text: string) => void): () => void {
  const hear = (chat: Chat) => {
    if (!chat.members.has(userId)) return
    const unread = world.chats.of(userId).reduce((sum, one) => sum + world.chats.unread(userId, one), 0)
    send(JSON.stringify({ conversation: conversation(world, userId, chat), unread }))
  }
  world.chats.listeners.add(hear)
  const end = followContacts(world, userId, send)
  return () => {
    end()
    world.chats.listeners.delete(hear)
  }
}
