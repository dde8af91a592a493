import { address } from '../shared/addresses'
import type { IconName } from '../web/icons'
import type { Text } from '../world/Refused'

export interface Both {
  zh: string
  en: string
}
/** The home page's own words come in each language of the client. */
export type Words = Both & Record<'id' | 'vi', string>

const languages: Record<string, keyof Words> = { 1: 'zh', 10: 'vi', 14: 'id' }
export const languageOfCode = (lan = ''): keyof Words => languages[lan] ?? 'en'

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
  name: Words
  icon: IconName
  link: string
}

const words = (zh: string, en: string, id: string, vi: string): Words => ({ zh, en, id, vi })
const entry = (icon: IconName, name: Words, link: string): Entry => ({ name, icon, link })

/** All that there is, by kinds. */
export const functions: { kind: Words; entries: Entry[] }[] = [
  {
    kind: words('交易', 'Trading', 'Trading', 'Giao dịch'),
    entries: [
      entry('spot', words('现货交易', 'Spot', 'Spot', 'Giao ngay'), tradeLink('BTC')),
      entry('futures', words('合约交易', 'Perpetual', 'Perpetual', 'Vĩnh cửu'), pageLink('qv_futures', 'FuturesPage')),
      entry('people', words('OTC交易', 'P2P', 'P2P', 'P2P'), pageLink('qv_otc', 'OTCHomePage')),
    ],
  },
  {
    kind: words('理财', 'Earning', 'Penghasilan', 'Sinh lời'),
    entries: [
      entry('loans', words('质押借币', 'Loans', 'Pinjaman', 'Vay'), pageLink('qv_finance', 'pledgeBorrow')),
      entry(
        'savings',
        words('理财助手', 'Saving helper', 'Menabung', 'Tiết kiệm'),
        'flutter://qv_kapp/openKApp?{"appId":"8"}',
      ),
      entry('rebates', words('邀请返佣', 'Rebates', 'Komisi', 'Hoa hồng'), pageLink('qv_home', 'rebatePage')),
    ],
  },
  {
    kind: words('服务', 'Service', 'Layanan', 'Dịch vụ'),
    entries: [
      entry('service', words('在线客服', 'Support', 'Dukungan', 'Hỗ trợ'), address('www', '/service')),
      entry('help', words('帮助中心', 'Help', 'Bantuan', 'Trợ giúp'), address('www', '/help')),
      entry(
        'deposit',
        words('法币买币', 'Buy by card', 'Beli via kartu', 'Mua bằng thẻ'),
        pageLink('qv_otc', 'OTCFiatMain'),
      ),
      entry('gift', words('红包', 'Red packets', 'Angpau', 'Lì xì'), pageLink('qv_red_packet', 'channelRedPacketSend')),
    ],
  },
]
/** What the home page offers itself. */
export const launcher = functions.flatMap(({ entries }) => entries).slice(0, 7)

/** Activities, in the two groups of the home page. */
export const cards: { title: Words; text: Words; icon: IconName; link: string }[][] = [
  [
    {
      title: words('新手福利', 'For newcomers', 'Untuk pemula', 'Cho người mới'),
      text: words('做任务，领奖励', 'Small tasks, small gifts', 'Tugas kecil, hadiah kecil', 'Việc nhỏ, quà nhỏ'),
      icon: 'gift',
      link: address('www', '/welcome'),
    },
    {
      title: words('合约大赛', 'Contest', 'Kompetisi', 'Cuộc thi'),
      text: words('瓜分奖池', 'Share the prize', 'Berbagi hadiah', 'Chia giải thưởng'),
      icon: 'contest',
      link: address('www', '/contest'),
    },
  ],
  [
    {
      title: words('量化交易', 'Trading bots', 'Bot trading', 'Bot giao dịch'),
      text: words('低买高卖，自动执行', 'Buy low, sell high', 'Beli murah, jual mahal', 'Mua thấp, bán cao'),
      icon: 'futures',
      link: 'flutter://qv_kapp/openKApp?{"appId":"40"}',
    },
  ],
]

export const read = (text: Text, isChinese: boolean): string =>
  typeof text === 'string' ? text : isChinese ? text.zh : text.en
