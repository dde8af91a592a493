import { shown } from 'platform/forTests'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { signIn, testExchange } from '../../../exchange/forTests'
import { testHost } from '../../../host/forTests'
import { ModuleJumpUtils } from './actions/ModuleJumpUtils'
import { ChatMethodChannelUtils } from './calls/ChatMethodChannelUtils'
import { EnumTypeUtils } from './model/EnumTypeUtils'
import { CommunityMessageViewState } from './pages/messages/CommunityMessageViewState'
import { QVParley } from './QVParley'
import { ChatBinding } from './stores/ChatBinding'
import { conversations } from './stores/Conversations'

class Finance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'
  override readonly interfaces = { getSpotCurrencyInfo: async () => ({ BTC: { available: '2.5', frozen: '0' } }) }
}
/** The screens that were opened. */
const opened: unknown[][] = []
class Community extends QVFeatureModule {
  readonly moduleName = 'qv_community'
  override readonly interfaces = {
    showCommunityNewsDetail: (item: string) => void opened.push(['article', item]),
    showNetworkConfig: () => void opened.push(['line']),
  }
}
class RedPacket extends QVFeatureModule {
  readonly moduleName = 'qv_red_packet'
  override readonly interfaces = { moduleCallNewFeatureActivity: (...route: string[]) => void opened.push(route) }
}
for (const Module of [Finance, Community, RedPacket, QVParley]) void new Module().setup()

let exchange: Exchange
let list: object[]
let host: ReturnType<typeof testHost>
beforeEach(() => {
  exchange = testExchange()
  list = [{ chatId: '7', chatType: '5', chatName: 'BTC', message: 'Hello', time: 1, unreadMsgCount: 3 }]
  host = testHost({
    qv_parley: {
      getChatList: () => JSON.stringify(list),
      getCurrencyHotChatOfName: () => 'BTC',
      stickyOnTop: () => true,
    },
  })
})
const tell = (event: object) => host.event('qv_parley_handler', JSON.stringify(event))
const sent = (method: string) => host.calls.filter(([, name]) => name === method).map(([, , args]) => args)

test('the list belongs to who is signed in, and follows what is said', async () => {
  await signIn(exchange)
  const page = shown(new CommunityMessageViewState())
  await vi.waitFor(() => expect(page.mine.rows?.map(({ chatName }) => chatName)).toEqual(['Official chat', 'BTC']))

  list = [{ chatId: '8', chatType: '0', chatName: 'Ann' }, ...list]
  tell({ newMessage: JSON.stringify(list[0]), unReadChatCount: 1 })
  await vi.waitFor(() => expect(page.mine.rows).toHaveLength(3))

  const [, , btc] = page.mine.rows ?? []
  if (btc) await page.enter(btc)
  expect(page.mine.rows?.[2]?.unreadMsgCount).toBe(0)
  expect(sent('enterChatWithType')).toEqual([
    { chatId: '7', chatType: '5', chatName: 'BTC', avatar: '', currencyAmount: '2.5' },
  ])
  const late = btc && page.enter(btc)
  void pushPage('Where the user has gone meanwhile', () => null)
  await late
  expect(sent('enterChatWithType')).toHaveLength(1)

  list = []
  const answer = host.calls.length
  await QVUserInfoManager.sharedInstance.logout()
  expect(page.mine.rows).toBeUndefined()
  await signIn(exchange, 'white')
  await vi.waitFor(() => expect(page.mine.rows).toHaveLength(1))
  expect(host.calls.length).toBeGreaterThan(answer)
  page.unmount()
})

test('a late answer brings no old chats back, and a notice that is missing is asked for at each look', async () => {
  const fetchNewestNotice = vi.fn(async (): Promise<object | undefined> => undefined)
  class Notices extends QVFeatureModule {
    readonly moduleName = 'qv_notice'
    override readonly interfaces = { fetchNewestNotice }
  }
  await new Notices().setup()
  const answers: ((chats: string) => void)[] = []
  host = testHost({ qv_parley: { getChatList: () => new Promise((resolve) => answers.push(resolve)) } })
  await signIn(exchange)
  const page = shown(new CommunityMessageViewState())
  void page.onRefresh()
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]?.(JSON.stringify(list))
  await vi.waitFor(() => expect(page.mine.rows).toHaveLength(2))
  answers[0]?.('[]')
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(page.mine.rows).toHaveLength(2)

  expect(page.mine).toMatchObject({ isNoticeKnown: true, noticeItem: undefined })
  fetchNewestNotice.mockResolvedValue({ content: '充值', englishContent: 'Deposit' })
  const look = async () => {
    page.visibleFraction = 0
    await Promise.resolve()
    page.visibleFraction = 1
    await vi.waitFor(() => expect(page.mine.noticeItem).toBeDefined())
  }
  const before = fetchNewestNotice.mock.calls.length
  await look()
  await look()
  expect(fetchNewestNotice).toHaveBeenCalledTimes(before + 1)
  page.unmount()
})

test('what the user may begin is known without their medals', async () => {
  host = testHost({ qv_parley: { getMedalListJson: () => new Promise(() => {}), getWhitelistLevel: () => '1' } })
  await signIn(exchange)
  void conversations().ask()
  await vi.waitFor(() => expect(conversations()).toMatchObject({ whitelistLevel: '1', knowsRights: true }))
})

test('an event is told once, by its first member; a broken one harms no other', async () => {
  // The first call makes the host known.
  await ChatMethodChannelUtils.getChatList()
  const heard: unknown[] = []
  const end = ChatBinding.addObserver({
    didReceiveNewMessage: ({ chatId }) => heard.push(chatId),
    didRosterChange: () => heard.push('roster'),
    didGroupChange: (groups) => heard.push(groups.length),
  })
  tell({ newMessage: '{"chatId": 5}', unReadChatCount: 1 })
  tell({ newMessage: '{"chatId": "5"}' })
  tell({ newMessage: '{"chatId": "6"}', unReadChatCount: 1, groupListener: '[]' })
  tell({ rosterListener: '[]' })
  tell({ groupListener: '[{"groupId": "1"}]' })
  expect(heard).toEqual(['6', 'roster', 1])
  end()
})

test('the links of the chat become those of the modules, or open a screen of their own', () => {
  for (const [link, expected] of [
    [
      'native://tradeCurrency?{"currency":"BTC"}',
      'flutter://qv_transaction/navigateToPage?{"pageName":"TradePage","pageParams":{"currency":"BTC"}}',
    ],
    [
      'flutter://Community/NoticeDetail?{"item":{"id":3}}',
      'flutter://qv_notice/navigateToPage?{"pageName":"QVNoticeDetail","pageParams":{"id":3}}',
    ],
    ['flutter://Community/KAppDetail?{"appId":8}', 'flutter://qv_kapp/openKApp?{"appId":"8"}'],
    ['https://www.example.org/a?b', 'https://www.example.org/a?b'],
    ['flutter://Community/NewsDetail?{"title":"Why?"}', undefined],
    ['flutter://Community/NetworkConfig?now', undefined],
    ['web://https://a.example/web://b', undefined],
  ] as const)
    expect(ModuleJumpUtils.transferUrl(link)).toBe(expected)
  expect(opened).toEqual([['article', '{"title":"Why?"}'], ['line'], ['ShowWebView', '{"url":"https://a.example/b"}']])
})

test('a link calls nobody before the user agrees', async () => {
  const ask = vi.spyOn(QVCommonHintDialog, 'ask').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  for (const calls of [0, 1]) {
    QVModuleService.invokeByUrl('flutter://qv_parley/doVoiceCallForKapp?{"params":{"userId":7}}')
    await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(calls + 1))
    await vi.waitFor(() => expect(sent('doVoiceCall')).toEqual(calls ? [{ userId: '7' }] : []))
  }
})

test('the engine asks for balances and partners, and hears of a refusal by its code', async () => {
  await signIn(exchange)
  expect(await host.call('qv_parley', 'getUserAsset', { currencyId: 'BTC' })).toBe('2.5')
  expect(await host.call('qv_parley', 'getUserAsset', { currencyId: 'ETH' })).toBe('0')
  const [{ userId } = { userId: '' }] = exchange.world.people.all
  expect(await host.call('qv_parley', 'getFdUserInfo', { fdUserId: userId })).toMatchObject({ userId })
  expect(await host.call('qv_parley', 'getUserHistory30d', { fdUserId: '1' })).toMatchObject({ code: '1002' })
  await expect(host.call('qv_parley', 'getFdUserInfo', {})).rejects.toThrow()
})

test('a bit of the roles', () => {
  for (const [roles, bit, has] of [
    ['32', 5, true],
    ['31', 5, false],
    ['', 0, false],
    ['-1', 70, true],
  ] as const)
    expect(EnumTypeUtils.checkShiftOperation(roles, bit)).toBe(has)
})
