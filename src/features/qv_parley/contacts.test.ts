import { shown } from 'platform/forTests'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange, testPages } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { CommunityContractGroupItem } from './model/CommunityContractGroupItem'
import { CommunityContractUserItem } from './model/CommunityContractUserItem'
import { officialChat } from './model/CommunityMessageMsgItem'
import { contactNotes, groupNotes, type Note, shownName } from './model/contactIndex'
import { CommunityMyIdCardState } from './pages/card/CommunityMyIdCardState'
import { SetMedalPageState } from './pages/card/SetMedalPage'
import { ContactChoice } from './pages/choose/ContactChoice'
import { CustomerState } from './pages/contacts/CommunityContractCustomer'
import { CommunityContactAddFriendState } from './pages/friends/CommunityContactAddFriend'
import { ChatBinding } from './stores/ChatBinding'

const person = (nickname: string, about: object = {}) =>
  CommunityContractUserItem({ userId: nickname, nickname, ...about })
const named = <T>(notes: readonly Note<T>[], name: (item: T) => string) =>
  notes.map(({ letter, items }) => [letter, ...items.map(name)].join(' '))

test('people stand under the letter of what they are called, favourites and notices first', async () => {
  const people = [
    person('ann'),
    person('Alice'),
    person('安'),
    person('重庆'),
    person('李'),
    person('1st'),
    person('ä'),
    person('Zoe', { favouriteStatus: 1 }),
    person('Yan', { userType: '3' }),
    person('Bob', { remarkName: 'Xu' }),
    person('nobody', { userId: '' }),
    person('odd', { userType: 'x' }),
    CommunityContractUserItem({ nickname: 'Notices', userType: '10000' }),
  ]
  expect(named(await contactNotes(people), shownName)).toEqual([
    '☆ Notices Yan Zoe',
    'A Alice ann 安',
    'C 重庆',
    'L 李',
    'O odd',
    'X Xu',
    '# 1st ä',
  ])
  const long = Array.from({ length: 200 }, (_, index) => person(`a${200 - index}`))
  expect((await contactNotes(long))[0]?.items[0]).toBe(long[0])
})

test('the official chat stands before all groups', async () => {
  const group = (groupId: string, groupName: string) => CommunityContractGroupItem({ groupId, groupName })
  const groups = [group('1', '☆ ours'), group('2', 'btc'), group(officialChat, 'QV'), group('3', '')]
  expect(named(await groupNotes(groups), ({ groupName }) => groupName)).toEqual(['☆ QV ☆ ours', 'B btc'])
})

let exchange: Exchange
let host: ReturnType<typeof testHost>
const roster = [
  person('ann', { converStatus: '1' }),
  person('bob', { converStatus: '0' }),
  person('cid', { converStatus: '2' }),
  person('me', { openUserId: '10001' }),
]
let created: (people: string) => unknown
let customers: () => unknown
const medal = (userTypeIndex: string, englishName: string) => ({ userTypeIndex, englishName })
beforeEach(async () => {
  exchange = testExchange()
  created = () => 200
  customers = () => JSON.stringify(roster)
  host = testHost({
    qv_parley: {
      getContractFriendsList: () => JSON.stringify(roster),
      getCustomerRosterList: () => customers(),
      getMedalListJson: () => JSON.stringify([medal('12', 'Plain'), medal('13', 'Trader'), medal('14', 'VIP')]),
      getUserQRUrl: () => 'https://www.example.org/chat?qrcode=10001',
      createGroupChat: ({ rosterList }) => created(rosterList as string),
    },
  })
  await signIn(exchange)
})
const sent = (method: string) => host.calls.filter(([, name]) => name === method).map(([, , args]) => args)

test('customers are shown by whether they were won, and follow the engine', async () => {
  vi.stubGlobal('document', { addEventListener() {}, removeEventListener() {} })
  const end = ChatBinding.listen()
  const page = shown(new CustomerState())
  await vi.waitFor(() => expect(page.customers).toHaveLength(4))
  page.customerMode = 'converted'
  expect(page.customers?.map(shownName)).toEqual(['ann'])
  page.customerMode = 'noConvert'
  expect(page.customers?.map(shownName)).toEqual(['bob'])

  // The engine's answers may overtake each other, and it may have been away.
  page.customerMode = 'all'
  const answers: ((people: string) => void)[] = []
  customers = () => new Promise((resolve) => answers.push(resolve))
  host.event('qv_parley_handler', '{"rosterListener": "[]"}')
  host.event('qv_parley_handler', '{"loginListener": "10001"}')
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]?.(JSON.stringify([person('new')]))
  await vi.waitFor(() => expect(page.customers?.map(shownName)).toEqual(['new']))
  answers[0]?.(JSON.stringify(roster))
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(page.customers?.map(shownName)).toEqual(['new'])
  page.unmount()
  end()
})

test('a group is made once, with the friends before the customers; after a failure it can be tried again', async () => {
  testPages()
  const close = vi.fn()
  const page = new ContactChoice('createGroup', close)
  await page.onCompleted()
  expect(sent('createGroupChat')).toEqual([])
  await Promise.all([page.friends.load(), page.customers.load()])
  expect(page.friends.contactList?.map(shownName)).toEqual(['ann', 'bob', 'cid'])
  const choose = (list: typeof page.friends, ...places: number[]) => {
    for (const place of places) list.toggle(list.contactList?.[place] ?? person(''))
  }
  choose(page.customers, 1)
  choose(page.friends, 2, 0, 2)

  created = () => {
    throw new Error('No line')
  }
  await page.onCompleted()
  expect(close).not.toHaveBeenCalled()
  created = () => 200
  await Promise.all([page.onCompleted(), page.onCompleted()])
  expect(close).toHaveBeenCalledOnce()
  const lists = sent('createGroupChat').map((args) => JSON.parse((args as { rosterList: string }).rosterList))
  expect(lists).toHaveLength(2)
  expect(lists[1]).toMatchObject([
    { userId: 'ann', remarkName: null },
    { userId: 'bob', remarkName: null },
  ])
})

test('a number is searched for with its country, any other name as it was typed', async () => {
  const page = shown(new CommunityContactAddFriendState())
  const find = async (text: string) => {
    page.field.text = text
    await page.editCompletion()
  }
  await find('13800000003')
  page.countryCode = '+84'
  await find('13800000003')
  expect(page.isUnknown).toBe(true)
  await find('shop2@example.com')
  expect(page.isUnknown).toBe(false)
  const found = (friendSourceUserUid: string, friendUserNickname: string) => {
    return { userId: '', friendSourceUserUid, friendUserAvatarName: '', friendUserNickname }
  }
  expect(sent('gotoFriendInfoView')).toEqual([found('10003', 'sms'), found('10013', 'shop2')])
})

test('a medal is worn once the chat server has taken it, and the card shows it', async () => {
  let takes = false
  class RedPacket extends QVFeatureModule {
    readonly moduleName = 'qv_red_packet'
    override readonly interfaces = {
      getParleyUserInfo: async () => ({ userType: String((1 << 12) | (1 << 13)), token: '10001' }),
      requestSetMedal: async () => takes,
    }
  }
  await new RedPacket().setup()
  const card = shown(new CommunityMyIdCardState())
  await vi.waitFor(() => expect(card.ownedMedalList.map(({ englishName }) => englishName)).toEqual(['Plain', 'Trader']))
  expect([card.medal?.englishName, card.labelName]).toEqual(['Plain', ''])

  const onWear = (index: string) => {
    card.showLabelIndex = index
  }
  const page = new SetMedalPageState({ medalList: [], showLabelIndex: '12', userUid: '10001', onWear })
  await page.requestSetMedal('13')
  expect(card.labelName).toBe('')
  takes = true
  await page.requestSetMedal('13')
  expect([page.showLabelIndex, card.labelName]).toEqual(['13', 'Trader'])
  expect(sent('updateParleyUserTypeIndex')).toEqual([{ userTypeIndex: '13' }])
  card.unmount()
})
