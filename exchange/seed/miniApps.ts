import type { IconName } from '../web/icons'
import type { Both } from './content'

export interface MiniApp {
  appId: number
  /** The folder of its pages in `exchange/miniApps`. */
  folder: string
  icon: IconName
  name: Both
  remark: Both
  about: Both
  /** What is new, by version; a later one than these repeats the last. */
  news: Both[]
}

export const miniApps: MiniApp[] = [
  {
    appId: 8,
    folder: 'savings',
    icon: 'savings',
    name: { zh: '理财助手', en: 'Saving helper' },
    remark: { zh: '算一算，您的币能赚多少', en: 'See what your coins can earn' },
    about: {
      zh: '输入数量、年化收益率和天数，立即得知利息，并把计划分享给朋友。',
      en: 'Enter an amount, a yearly rate and the days: the interest is there at once, and the plan can be shared.',
    },
    news: [
      { zh: '首个版本', en: 'The first version' },
      { zh: '支持复利计算', en: 'Counts the interest on interest, too' },
    ],
  },
  {
    appId: 40,
    folder: 'bots',
    icon: 'futures',
    name: { zh: '量化交易', en: 'Trading bots' },
    remark: { zh: '规划您的网格，低买高卖', en: 'Plan a grid that buys low and sells high' },
    about: {
      zh: '设定价格区间与网格数，查看每一格的买卖价与利润率。',
      en: 'Set a price range and the number of steps to see where a grid buys and sells, and what each step brings.',
    },
    news: [{ zh: '首个版本', en: 'The first version' }],
  },
]

export interface Prop {
  goodsId: number
  appId: number
  code: string
  name: Both
  /** In USDT. */
  price: string
}

/** What mini-apps sell. */
export const props: Prop[] = [
  { goodsId: 801, appId: 8, code: 'BOOST', name: { zh: '加息券', en: 'Interest coupon' }, price: '2.5' },
  { goodsId: 802, appId: 8, code: 'THEME', name: { zh: '金猪皮肤', en: 'Golden pig' }, price: '10' },
]
