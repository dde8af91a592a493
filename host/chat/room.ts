import { choose, coverForMoment } from '../dialog'
import { element } from '../element'
import { isLocked } from '../lock'
import { host } from '../main'
import { ask, newId, say, userId, windows } from './engine'
import { packetName } from './looks'
import { isOnlyInApp } from './onlyInApp'
import { style } from './style'
import { texts } from './texts'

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
  /** What the order of this chat is about. */
  order: string
}

interface About {
  /** Stands there until the chat's own is known. */
  name?: string
  amount?: string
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
  if (app) await say(chatId, { text: app.name, link }, newId())
}

/**
 * A native chat window over the client. It shows as much of a chat as the client has to do with: texts, links, red
 * packets, and the bar of an order or a coin.
 */
export async function openRoom(chatId: string, { name, amount }: About = {}) {
  if (isLocked || (await isOnlyInApp())) return
  // A double tap opens one window.
  if (document.querySelector(`dialog.chat[data-chat="${CSS.escape(chatId)}"]`)) return
  const text = texts()
  const owner = userId()
  let talk: Talk | undefined
  /** Who reads what was said before is left there. */
  let follows = true
  const renew = async () => {
    // Another user, or nobody, has nothing to see here.
    if (userId() !== owner) close()
    if (!room.isConnected) return
    try {
      talk = await ask<Talk>('messages', { chatId })
    } catch (error) {
      // What was said stays; the next message, or the line's return, asks again.
      console.warn(`The chat is not known. ${error}`)
      return
    }
    title.textContent = talk.chatName
    order.textContent = talk.order
    said.replaceChildren(...talk.messages.map(bubble))
    if (follows) said.scrollTop = said.scrollHeight
    return talk
  }
  const close = () => {
    windows.delete(renew)
    room.remove()
    coverForMoment()
    void callClient('statisticsPageEnd', { viewName: 'Chat' })
  }
  /** What the client shows itself lies under this window. */
  const leaveFor = (method: string, args: object) => {
    close()
    // Anybody may send a link that leads nowhere.
    callClient(method, args).catch((error: unknown) => console.warn(`Nothing was opened. ${error}`))
  }

  const open = async ({ link, packet }: Message) => {
    if (link) leaveFor('callPluginJump', { jumpUrl: link })
    if (!packet) return
    try {
      await callClient('gotoRedPacketDetail', { detailInfo: await openPacket(packet) })
    } catch (error) {
      console.warn(`The packet was not opened. ${error}`)
      await choose(text.noPacket, ['OK'])
    }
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

  /** The ids of texts that may have been sent without an answer. */
  const unsure = new Map<string, string>()
  /** What could not be sent stands in the field again, so that nothing is lost. */
  const send = async () => {
    const written = field.value
    const message = written.trim()
    if (!message) return
    field.value = ''
    follows = true
    const id = unsure.get(message) ?? newId()
    unsure.delete(message)
    try {
      await say(chatId, { text: message }, id)
    } catch (error) {
      console.warn(`Nothing was sent. ${error}`)
      unsure.set(message, id)
      field.value = written + field.value
    }
  }
  const sendPacket = async () => {
    const now = await renew()
    if (!now) return
    const { chatType, members } = now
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
  const openMore = async (button: HTMLButtonElement) => {
    // The menu depends on the kind of chat, which may come later than the window.
    button.disabled = true
    const now = talk ?? (await renew())
    button.disabled = false
    if (!room.isConnected) return
    const all = now?.chatType === '0' ? { ...more, ...coupons } : more
    try {
      await all[(await choose(title.textContent, Object.keys(all))) ?? '']?.()
    } catch (error) {
      console.warn(`Nothing came of it. ${error}`)
      await choose(text.failed, ['OK'])
    }
  }

  const field = element('input', { ariaLabel: text.write, placeholder: text.write, enterKeyHint: 'send' })
  const title = element('h1', { textContent: name ?? '' })
  const order = element('aside')
  const said = element('ul', {
    onscroll: () => {
      follows = said.scrollTop + said.clientHeight > said.scrollHeight - 50
    },
  })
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
        onclick: ({ currentTarget }) => void openMore(currentTarget as HTMLButtonElement),
      }),
    ),
    order,
    amount !== undefined &&
      element(
        'aside',
        {},
        element('span', { textContent: Number(amount) > 0 ? `${text.balance} ${amount}` : '' }),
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
          void send()
        },
      },
      element('button', {
        type: 'button',
        ariaLabel: packetName(),
        className: 'envelope',
        onclick: () => void sendPacket(),
      }),
      field,
      element('button', { ariaLabel: text.send, textContent: '➤' }),
    ),
  )
  room.dataset.chat = chatId
  document.body.append(room)
  room.showModal()
  windows.add(renew)
  void callClient('statisticsPageStart', { viewName: 'Chat' })
  await renew()
}
