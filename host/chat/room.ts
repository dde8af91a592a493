import { choose } from '../dialog'
import { element } from '../element'
import { host } from '../main'
import { ask, userId, windows } from './engine'
import { texts } from './looks'
import { style } from './style'

interface Message {
  text: string
  name: string
  isOwn: boolean
  link?: string
  packet?: string
  picture?: string
}
interface Talk {
  chatId: string
  chatName: string
  chatType: string
  members: number
  messages: Message[]
}
export interface Order {
  orderId: string
  orderStatus?: string
  orderUnitPrice?: string
  orderAmount?: string
  orderMoney?: string
}

export const callClient = (method: string, args: object) => host.call('qv_parley', method, args)

interface Packet {
  redEnvelopeInfo: { type: string; ownerUid: string }
}

/** A packet as it is once the user has opened it. Coupons come from the exchange, which the client asks for them. */
async function openPacket(packet: string): Promise<Packet> {
  const detail = await ask<Packet>('openPacket', { packet })
  const { type, ownerUid } = detail.redEnvelopeInfo
  if (type !== '3' && type !== '4') return detail
  await callClient('openCouponRedPacket', { orderId: packet, senderUid: ownerUid, grabUid: userId() })
  return ask('openPacket', { packet })
}

/** Lets the user send a mini-app to the others. */
async function sendMiniApp(chatId: string): Promise<void> {
  const apps = (await callClient('getKappList', {})) as { appId: number; name: string }[]
  const name = apps.length ? await choose(texts().miniApps, [...new Set(apps.map(({ name }) => name))]) : undefined
  const app = apps.find((one) => one.name === name)
  const link = `flutter://Community/KAppDetail?${JSON.stringify({ appId: app?.appId })}`
  if (app) await ask('say', { chatId, text: app.name, link })
}

/**
 * A native chat window over the client. It shows as much of a chat as the client has to do with: texts, links, red
 * packets, and the bar of an order or a coin.
 */
export async function openRoom(chatId: string, { order, amount }: { order?: Order; amount?: string } = {}) {
  const text = texts()
  let talk: Talk | undefined
  const renew = async () => {
    talk = await ask<Talk>('messages', { chatId })
    title.textContent = talk.chatName
    said.replaceChildren(...talk.messages.map(bubble))
    said.scrollTop = said.scrollHeight
    return talk
  }
  const close = () => {
    windows.delete(renew)
    room.remove()
    void callClient('statisticsPageEnd', { viewName: 'Chat' })
  }
  /** What the client shows itself lies under this window. */
  const leaveFor = (method: string, args: object) => {
    close()
    void callClient(method, args)
  }

  const open = async ({ link, packet }: Message) => {
    if (link) leaveFor('callPluginJump', { jumpUrl: link })
    if (packet) await callClient('gotoRedPacketDetail', { detailInfo: await openPacket(packet) })
  }
  const bubble = (message: Message) => {
    const { isOwn, name, text, link, packet, picture } = message
    const kind = packet ? 'packet' : link ? 'link' : ''
    const about = { className: kind, textContent: text }
    return element(
      'li',
      { className: isOwn ? 'own' : '' },
      !isOwn && element('small', { textContent: name }),
      picture
        ? element('img', { src: picture, alt: text })
        : kind
          ? element('button', { ...about, onclick: () => void open(message) })
          : element('p', about),
    )
  }

  const sendPacket = async () => {
    const { chatType, members } = await renew()
    const chaterType = chatType === '0' || chatType === '2' ? 1 : 0
    await callClient('gotoRedPacketSend', { chaterId: chatId, chaterType, groupMemberCount: String(members) })
  }
  const sendCoupon = (redPacketType: '3' | '4') => () =>
    callClient('gotoCouponRedPacketSend', {
      chaterId: chatId,
      redPacketType,
      receiveKUserId: chatId,
      senderUid: userId(),
    })
  /** What else can be done here, by its name. */
  const more: Record<string, () => unknown> = {
    [text.miniApps]: () => sendMiniApp(chatId),
    [text.share]: () =>
      callClient('showQVShare', { shareInfo: { title: title.textContent, url: `https://chat.example.org/${chatId}` } }),
  }
  /** For one person alone. */
  const coupons = { [text.bonus]: sendCoupon('3'), [text.deduction]: sendCoupon('4') }

  const field = element('input', { ariaLabel: text.write, placeholder: text.write, enterKeyHint: 'send' })
  const title = element('h1')
  const said = element('ul')
  const room = element(
    'dialog',
    { className: 'chat', oncancel: close, ariaLabel: text.chat },
    element('style', {}, style),
    element(
      'header',
      {},
      element('button', { ariaLabel: text.back, textContent: '‹', onclick: close }),
      title,
      element('button', {
        ariaLabel: text.more,
        textContent: '⋯',
        onclick: async () => {
          const all = talk?.chatType === '0' ? { ...more, ...coupons } : more
          all[(await choose(title.textContent, Object.keys(all))) ?? '']?.()
        },
      }),
    ),
    order &&
      element('aside', { textContent: [order.orderUnitPrice, order.orderAmount, order.orderMoney].join('  ·  ') }),
    amount !== undefined &&
      element(
        'aside',
        {},
        `${text.balance} ${amount}`,
        element('button', {
          textContent: text.trade,
          onclick: () => leaveFor('gotoTradePage', { currency: title.textContent }),
        }),
      ),
    said,
    element(
      'form',
      {
        onsubmit: (event) => {
          event.preventDefault()
          if (field.value.trim()) void ask('say', { chatId, text: field.value.trim() })
          field.value = ''
        },
      },
      element('button', {
        type: 'button',
        ariaLabel: text.packet,
        className: 'envelope',
        onclick: () => void sendPacket(),
      }),
      field,
      element('button', { ariaLabel: text.send, textContent: '➤' }),
    ),
  )
  document.body.append(room)
  room.showModal()
  windows.add(renew)
  void callClient('statisticsPageStart', { viewName: 'Chat' })
  await renew()
}
