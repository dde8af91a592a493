import { expect, test } from 'vitest'
import { createExchange, type Exchange } from '../exchange'
import { take } from '../seed/otc'

function open(name: string, { http, world }: Exchange) {
  const userId = world.people.find(`${name}@example.com`)?.userId ?? ''
  return {
    userId,
    async ask(method: string, values: object = {}) {
      const body = JSON.stringify({ ...values, userId })
      const reply = await http.request(`/host/call/${method}`, { method: 'POST', body })
      return (await reply.json()).result
    },
  }
}

test('what is sent again under its id is said once', async () => {
  const exchange = createExchange()
  const [full, shop] = [open('full', exchange), open('shop2', exchange)]
  const say = (text: string, id: string) => full.ask('say', { chatId: shop.userId, text, id })
  await say('Paid', '1')
  await say('Paid', '1')
  await say('Paid', '2')
  const { messages } = await shop.ask('messages', { chatId: full.userId })
  expect(messages.filter(({ text }: { text: string }) => text === 'Paid')).toHaveLength(2)
})

test('the merchant finds the chat of a new order by its number, unread', async () => {
  const exchange = createExchange()
  const { otc } = exchange.world
  const [full, shop] = [open('full', exchange), open('shop2', exchange)]
  const ad = otc.ads.find(({ userId, isOnSale }) => userId === shop.userId && isOnSale)
  const chatId = String(ad && take(otc, ad, full.userId).id)
  const row = async ({ ask }: typeof full) =>
    (await ask('list')).find((chat: { chatId: string }) => chat.chatId === chatId)
  expect(await row(shop)).toMatchObject({ chatName: `${chatId} full`, unreadMsgCount: 1 })
  expect(await row(full)).toMatchObject({ chatName: `${chatId} shop2`, unreadMsgCount: 0 })
  expect((await full.ask('messages', { chatId })).order).toMatch(/^[\d.]+ CNY {2}· {2}[\d.]+ USDT/)
})
