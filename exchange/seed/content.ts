import { address } from '../shared/addresses'
import type { IconName } from '../web/icons'
import type { Text } from '../world/Refused'

export interface Both {
  zh: string
  en: string
}

const pageLink = (module: string, pageName: string, pageParams: object = {}) =>
  `flutter://${module}/navigateToPage?${JSON.stringify({ pageName, pageParams })}`
const tradeLink = (currency: string) => pageLink('qv_transaction', 'TradePage', { currency, exchange: 'USDT' })

/** The pictures on top of the home page: their colours, their words, and where a tap leads. */
export const banners: { id: number; colours: [string, string]; title: Both; text: Both; link: string }[] = [
  {
    id: 1,
    colours: ['#3b1c6b', '#e5304c'],
    title: { zh: '合约大赛', en: 'Trading contest' },
    text: { zh: '瓜分 50,000 USDT', en: 'Share 50,000 USDT' },
    link: '/cn/activity/1',
  },
  {
    id: 2,
    colours: ['#0d3b4f', '#17a673'],
    title: { zh: 'NEW 即将上线', en: 'NEW is coming' },
    text: { zh: '了解新币种', en: 'Meet the new coin' },
    link: 'flutter://qv_home/x?{"detailId":2001,"page":"NoticeDetail"}',
  },
  {
    id: 3,
    colours: ['#4a2c0a', '#d99a1c'],
    title: { zh: '邀请好友', en: 'Bring a friend' },
    text: { zh: '每笔交易都返佣', en: 'Earn on each of their trades' },
    link: '/cn/invite',
  },
]

export interface Entry {
  name: Both
  icon: IconName
  link: string
}

const entry = (icon: IconName, zh: string, en: string, link: string): Entry => ({ name: { zh, en }, icon, link })

/** All that there is, by kinds. */
export const functions: { kind: Both; entries: Entry[] }[] = [
  {
    kind: { zh: '交易', en: 'Trading' },
    entries: [
      entry('spot', '现货交易', 'Spot', tradeLink('BTC')),
      entry('futures', '合约交易', 'Contracts', pageLink('qv_futures', 'FuturesPage')),
      entry('people', 'OTC交易', 'OTC', pageLink('qv_otc', 'OTCHomePage')),
    ],
  },
  {
    kind: { zh: '理财', en: 'Earning' },
    entries: [
      entry('loans', '质押借币', 'Loans', pageLink('qv_finance', 'pledgeBorrow')),
      entry('savings', '理财助手', 'Saving', 'flutter://qv_kapp/openKApp?{"appId":"8"}'),
      entry('rebates', '邀请返佣', 'Rebates', pageLink('qv_home', 'rebatePage')),
    ],
  },
  {
    kind: { zh: '服务', en: 'Service' },
    entries: [
      entry('service', '在线客服', 'Support', address('www', '/service')),
      entry('help', '帮助中心', 'Help', address('www', '/help')),
      entry('deposit', '法币买币', 'Buy by card', pageLink('qv_otc', 'OTCFiatMain')),
      entry('gift', '红包', 'Red packets', pageLink('qv_red_packet', 'channelRedPacketSend')),
    ],
  },
]
/** What the home page offers itself. */
export const launcher = functions.flatMap(({ entries }) => entries).slice(0, 7)

/** Activities, in the two groups of the home page. */
export const cards: { title: Both; text: Both; icon: IconName; link: string }[][] = [
  [
    {
      title: { zh: '新手福利', en: 'For newcomers' },
      text: { zh: '做任务，领奖励', en: 'Small tasks, small gifts' },
      icon: 'gift',
      link: address('www', '/welcome'),
    },
    {
      title: { zh: '合约大赛', en: 'Contest' },
      text: { zh: '瓜分奖池', en: 'Share the prize' },
      icon: 'contest',
      link: address('www', '/contest'),
    },
  ],
  [
    {
      title: { zh: '量化交易', en: 'Trading bots' },
      text: { zh: '低买高卖，自动执行', en: 'Buy low, sell high' },
      icon: 'futures',
      link: 'flutter://qv_kapp/openKApp?{"appId":"40"}',
    },
  ],
]

export const read = (text: Text, isChinese: boolean): string =>
  typeof text === 'string' ? text : isChinese ? text.zh : text.en
