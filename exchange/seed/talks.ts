import { officialChat } from '../world/Chats'
import { decimal } from '../world/Ledger'
import { isLive, type OtcOrder } from '../world/Otc'
import type { World } from '../world/World'
import { articles } from './news'

/** What has been said before: between two people, in a group, and about a coin. */
export function talk(world: World): void {
  const { people, chats, redPackets, coins, otc } = world
  const id = (name: string) => people.find(`${name}@example.com`)?.userId ?? ''
  const ago = (minutes: number) => world.begin - minutes * 60_000
  const everyone = people.all.map(({ userId }) => userId)

  chats.open({ id: officialChat, kind: 'official', name: 'QV', members: [] })
  const btc = chats.open({ id: '900001', kind: 'coin', name: 'BTC', members: everyone.slice(0, 3) })
  const group = chats.open({ id: '800001', kind: 'group', name: 'Night traders', members: everyone.slice(0, 12) })
  const shop = chats.find(id('full'), id('shop2'))

  const notes = { shop2: { isFavourite: true }, google: { remark: '李雷' }, viet: { remark: 'An from Hanoi' } }
  for (const name of ['shop2', 'google', 'viet', 'white', 'margin', 'busy1', 'new'])
    world.friends.add(id('full'), id(name), notes[name as keyof typeof notes])

  // The two sides of an order have a chat for it.
  const openFor = (order: OtcOrder) => {
    const members = [order.userId, order.ad.userId]
    return chats.open({ id: String(order.id), kind: 'order', name: '', members })
  }
  const bought = otc.orders.findLast((order) => order.userId === id('full') && isLive(order))
  for (const order of otc.orders) {
    const chat = openFor(order)
    if (order !== bought) continue
    const text = 'Hello! Please write the order number in your transfer.'
    chats.say(chat, order.ad.userId, { text, time: ago(4) })
  }
  otc.listeners.add((order) => {
    if (!chats.get(String(order.id)))
      chats.say(openFor(order), '', { text: 'A new order. Talk about it here.' }, order.userId)
  })

  const market = 'native://tradeCurrency?{"currency":"BTC","exchange":"USDT"}'
  chats.say(btc, id('sms'), { text: 'Who else is watching the 25,000 line?', time: ago(50) })
  chats.say(btc, id('new'), { text: 'A market to look at', link: market, time: ago(41) })
  for (const { id: newsId, title, ago: age } of articles.slice(0, 1)) {
    const item = { newsId, title: title.en, createTime: world.begin - age }
    const link = `flutter://Community/NewsDetail?${JSON.stringify({ item })}`
    chats.say(btc, id('sms'), { text: title.en, link, time: ago(12) })
  }
  chats.say(shop, id('shop2'), { text: 'Hello, how can I help you?', time: ago(26 * 60) })
  chats.say(group, id('google'), { text: 'Good evening everyone', time: ago(95) })
  const usdt = coins.get('USDT')
  if (!usdt) return
  const gift = redPackets.send(usdt, {
    owner: id('google'),
    total: decimal(20),
    count: 5,
    isRandom: true,
    groupId: group.id,
    receiver: '',
    greeting: 'Good luck',
  })
  chats.say(group, id('google'), { text: gift.greeting, packet: gift.id })
}
