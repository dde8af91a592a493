import type { IconName } from '../web/icons'
import type { Text } from '../world/Refused'

interface Both {
  zh: string
  en: string
}

const minute = 60_000
const hour = 60 * minute

/** What the exchange tells everyone, the newest first. `ago` is the age at the world's beginning. */
export interface Announcement {
  id: number
  ago: number
  title: Both
  content: Both
  /** A ticker line without one opens nothing. */
  link: string
  /** The markets and products that it is about. */
  about: string
}

const news: [title: Both, content: Both, about?: string][] = [
  [
    { zh: 'QV上线NEW交易', en: 'NEW can be traded soon' },
    {
      zh: '<p>NEW/USDT即将开放交易。<a href="https://www.example.org/new">了解更多</a></p>',
      en: '<p>The market NEW/USDT opens soon. <a href="https://www.example.org/new">Read more</a></p>',
    },
    'NEW_USDT',
  ],
  [
    { zh: 'LTC充提暂停公告', en: 'LTC deposits and withdrawals are paused' },
    { zh: '<p>因钱包维护，LTC暂停充值与提现。</p>', en: '<p>We are working on the LTC wallet.</p>' },
  ],
  [
    { zh: '合约资金费率调整', en: 'Funding rates change' },
    { zh: '<p>自下周起生效。</p>', en: '<p>From next week on.</p>' },
    'futures,BTC_USDT',
  ],
]

export const announcements: Announcement[] = Array.from({ length: 25 }, (_, index) => {
  const [title, content, about = ''] = news[index % news.length] as (typeof news)[number]
  const link = index === 1 ? '' : `https://www.example.org/notice/${index}`
  return { id: 2001 + index, ago: (index + 1) * 7 * hour, title, content, link, about }
})

export interface Flash {
  id: number
  ago: number
  title: Both
  content: Both
}

export const flashes: Flash[] = Array.from({ length: 60 }, (_, index) => ({
  id: 9001 + index,
  ago: (index + 1) * 40 * minute,
  title: { zh: `快讯${60 - index}：比特币震荡`, en: `News ${60 - index}: bitcoin moves sideways` },
  content: { zh: '过去一小时内价格变化不大。', en: 'Prices have hardly changed in the last hour.' },
}))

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
      entry('service', '在线客服', 'Support', 'https://www.example.org/service'),
      entry('help', '帮助中心', 'Help', 'https://www.example.org/help'),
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
      text: { zh: '完成任务领取奖励', en: 'Small tasks, small gifts' },
      icon: 'gift',
      link: 'https://www.example.org/welcome',
    },
    {
      title: { zh: '合约大赛', en: 'Contest' },
      text: { zh: '瓜分奖池', en: 'Share the prize' },
      icon: 'contest',
      link: 'https://www.example.org/contest',
    },
  ],
  [
    {
      title: { zh: '借贷中心', en: 'Loan centre' },
      text: { zh: '质押借币，随借随还', en: 'Borrow on what you hold' },
      icon: 'loans',
      link: 'flutter://qv_kapp/openKApp?{"appId":"40"}',
    },
  ],
]

export const read = (text: Text, isChinese: boolean): string =>
  typeof text === 'string' ? text : isChinese ? text.zh : text.en

export const articles = [
  {
    id: 'a1',
    ago: 5 * hour,
    title: { zh: '比特币减半意味着什么？', en: 'What does the halving mean?' },
    summary: { zh: '供应减半，历史走势回顾。', en: 'Half the supply, and a look back.' },
    content: {
      zh: '<p>每四年，新币产量减半。</p><p><a href="https://www.example.org/halving">更多</a></p>',
      en: '<p>Every four years the number of new coins is cut in half.</p><p><a href="https://www.example.org/halving">Read more</a></p>',
    },
  },
]
