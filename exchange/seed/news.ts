import { address } from '../shared/addresses'
import { day, hour, minute } from '../world/Clock'
import type { Both } from './content'

// What the exchange tells everyone, the newest first. `ago` is the age at the world's beginning.

const picture = (name: string) => address('img1', `/news/${name}.svg`)
const page = (path: string) => address('www', path)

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

type News = [title: Both, content: Both, about?: string]

const latest: News[] = [
  [
    { zh: 'QV上线NEW交易', en: 'NEW can be traded soon' },
    {
      zh: `<p>NEW/USDT即将开放交易。</p><img src="${picture('NEW')}" alt=""><p>开盘前5分钟起可以提交限价单，开盘后首日每个账户最多买入1,000 NEW。</p><p><a href="${page('/new')}">了解更多</a></p>`,
      en: `<p>The market NEW/USDT opens soon.</p><img src="${picture('NEW')}" alt=""><p>Limit orders are taken from five minutes before the start. On the first day each account can buy up to 1,000 NEW.</p><p><a href="${page('/new')}">Read more</a></p>`,
    },
    'NEW_USDT',
  ],
  [
    { zh: 'LTC充提暂停公告', en: 'LTC deposits and withdrawals are paused' },
    {
      zh: '<p>因钱包维护，LTC暂停充值与提现。</p><p>交易不受影响。维护完成后将自动恢复，不再另行通知。</p>',
      en: '<p>We are working on the LTC wallet.</p><p>Trading goes on as usual. Deposits and withdrawals come back by themselves when the work is done.</p>',
    },
  ],
  [
    { zh: '合约资金费率调整', en: 'Funding rates change' },
    {
      zh: '<p>自下周起，永续合约的资金费率上限按下表调整：</p><table><tr><th>合约</th><th>原上限</th><th>新上限</th></tr><tr><td>BTC/USDT</td><td>0.75%</td><td>0.50%</td></tr><tr><td>ETH/USDT</td><td>0.75%</td><td>0.50%</td></tr></table><p>结算时间不变：每日00:00、08:00和16:00（UTC）。</p>',
      en: '<p>From next week on, funding of the perpetual contracts has new limits:</p><table><tr><th>Contract</th><th>Until now</th><th>New</th></tr><tr><td>BTC/USDT</td><td>0.75%</td><td>0.50%</td></tr><tr><td>ETH/USDT</td><td>0.75%</td><td>0.50%</td></tr></table><p>It is still settled at 00:00, 08:00 and 16:00 UTC.</p>',
    },
    'futures,BTC_USDT',
  ],
  [
    { zh: '谨防冒充官方客服的诈骗', en: 'Beware of people who pose as our support' },
    {
      zh: '<p>近期有人冒充QV客服，以“账户异常”为由索要验证码。</p><ul><li>我们不会向您索要密码或验证码；</li><li>我们不会要求您向任何地址转账；</li><li>请只在应用内联系客服。</li></ul>',
      en: '<p>People who pose as our support ask for codes because “something is wrong with your account”.</p><ul><li>We never ask for a password or a code.</li><li>We never ask you to send coins anywhere.</li><li>Talk to our support only inside the app.</li></ul>',
    },
  ],
  [
    { zh: 'QV系统升级公告', en: 'Short maintenance on Sunday' },
    {
      zh: '<p>系统将于周日02:00至02:30（UTC）升级。期间暂停下单与撤单，资产不受影响。</p><p>建议您提前调整杠杆仓位。</p>',
      en: '<p>We update our systems on Sunday from 02:00 to 02:30 UTC. Orders cannot be placed or cancelled meanwhile. Your assets are safe.</p><p>Please look after positions with leverage in good time.</p>',
    },
  ],
]

const coins = [
  ['XRP', '瑞波币', 'Ripple'],
  ['TRX', '波场', 'Tron'],
  ['ETH', '以太坊', 'Ethereum'],
  ['BTC', '比特币', 'Bitcoin'],
  ['QV', 'QV', 'QV'],
] as const

const about = ([code, zh, en]: (typeof coins)[number]): News[] => [
  [
    { zh: `${zh}（${code}）钱包维护完成`, en: `${en} deposits and withdrawals are back` },
    {
      zh: `<p>${code}的充值与提现已经恢复。维护期间到账的充值将在1小时内入账。</p>`,
      en: `<p>You can deposit and withdraw ${code} again. What arrived in the meantime is credited within an hour.</p>`,
    },
  ],
  [
    { zh: `${code}/USDT永续合约上线`, en: `A perpetual contract for ${code}` },
    {
      zh: `<p>${code}/USDT永续合约现已开放，支持全仓与逐仓。</p><img src="${picture(code)}" alt=""><p>合约交易风险较高，请谨慎选择杠杆。</p>`,
      en: `<p>The contract ${code}/USDT is open, with cross and isolated margin.</p><img src="${picture(code)}" alt=""><p>Contracts are risky. Choose your leverage with care.</p>`,
    },
    `futures,${code}_USDT`,
  ],
  [
    { zh: `${code}提现手续费下调`, en: `Withdrawing ${code} costs less` },
    {
      zh: `<p>由于网络费用下降，${zh}的提现手续费即日起下调。提现页面显示的费用为准。</p>`,
      en: `<p>The network has become cheaper, and so have withdrawals of ${en}. The page for withdrawals shows what one costs.</p>`,
    },
  ],
  [
    { zh: `质押借币新增${code}`, en: `Borrow against your ${code}` },
    {
      zh: `<p>您可以质押${zh}借入USDT，随借随还，按小时计息。</p>`,
      en: `<p>Pledge ${en}, borrow USDT, and pay back whenever you like. Interest is counted by the hour.</p>`,
    },
  ],
]

export const announcements: Announcement[] = [...latest, ...coins.flatMap(about)].map(
  ([title, content, about = ''], index) => ({
    id: 2001 + index,
    // Nine in the last week, fewer and fewer before it.
    ago: hour * (7 + index * (9 + index)),
    title,
    content,
    link: index === 1 ? '' : page(`/notice/${index}`),
    about,
  }),
)

export interface Flash {
  id: number
  ago: number
  title: Both
  content: Both
  source: string
}

type Report = (coin: (typeof coins)[number], number: number) => [title: Both, content: Both, source: string]

const reports: Report[] = [
  ([, zh, en], number) => [
    { zh: `${zh}过去一小时上涨${number / 10}%`, en: `${en} gains ${number / 10}% in an hour` },
    {
      zh: '买盘主要来自现货市场，合约持仓变化不大。',
      en: 'Most of it was bought on spot markets. Contracts hardly moved.',
    },
    '岚石快讯',
  ],
  ([code, zh, en], number) => [
    { zh: `${number * 130}枚${code}从交易所转出`, en: `${number * 130} ${code} leave an exchange` },
    {
      zh: `链上数据显示，这笔${zh}转入了一个从未使用过的地址。`,
      en: `The ${en} went to an address that had never been used.`,
    },
    '链上观察',
  ],
  ([code, zh, en], number) => [
    { zh: `${zh}活跃地址数环比增加${number}%`, en: `${number}% more people use ${en}` },
    {
      zh: `过去七天，${code}网络日均手续费同步上升。`,
      en: `Fees on the ${code} network rose as well during the last seven days.`,
    },
    '链上观察',
  ],
  ([, zh, en], number) => [
    { zh: `${zh}短时回落${number / 10}%`, en: `${en} slips by ${number / 10}%` },
    {
      zh: '分析人士认为，周末成交清淡放大了波动。',
      en: 'Analysts say that little trading at the weekend makes prices jump.',
    },
    '岚石快讯',
  ],
]

/** Sixty, one every forty minutes. */
export const flashes: Flash[] = Array.from({ length: 60 }, (_, index) => {
  const coin = coins[(index * 3) % coins.length] ?? coins[0]
  const report = reports[index % reports.length] ?? (reports[0] as Report)
  const [title, content, source] = report(coin, 4 + ((index * 7) % 23))
  return { id: 9001 + index, ago: (index + 1) * 40 * minute, title, content, source }
})

export interface Article {
  id: string
  ago: number
  title: Both
  summary: Both
  content: Both
  picture: string
}

const halving: Article = {
  id: 'a1',
  ago: 5 * hour,
  title: { zh: '比特币减半意味着什么？', en: 'What does the halving mean?' },
  summary: { zh: '供应减半，历史走势回顾。', en: 'Half the supply, and a look back.' },
  content: {
    zh: `<p>每四年，新币产量减半。</p><p><a href="${page('/halving')}">更多</a></p>`,
    en: `<p>Every four years the number of new coins is cut in half.</p><p><a href="${page('/halving')}">Read more</a></p>`,
  },
  picture: picture('BTC'),
}

const weekly = (index: number): Article => {
  const [code, zh, en] = coins[index % coins.length] ?? coins[0]
  const count = 40 - index
  return {
    id: `a${index + 2}`,
    ago: (index + 1) * day,
    title: { zh: `每日一币（${count}）：${zh}`, en: `A coin a day, no. ${count}: ${en}` },
    summary: { zh: `关于${zh}，您应该知道的三件事。`, en: `Three things to know about ${en}.` },
    content: {
      zh: `<img src="${picture(code)}" alt=""><p>它从哪里来，谁在使用它，又有哪些风险？</p><p>价格从不单独说明一切：成交量、活跃地址和手续费同样重要。</p>`,
      en: `<img src="${picture(code)}" alt=""><p>Where does it come from, who uses it, and what can go wrong?</p><p>A price never tells it all. Look at the volume, at the people who use it, and at what a payment costs.</p>`,
    },
    picture: picture(code),
  }
}

export const articles: Article[] = [halving, ...Array.from({ length: 34 }, (_, index) => weekly(index))]

/** Activities; `from` and `to` are days from the world's beginning. */
export const activities: { id: number; from: number; to: number; title: Both; picture: string; path: string }[] = [
  {
    id: 301,
    from: -2,
    to: 12,
    title: { zh: '合约大赛', en: 'Trading contest' },
    picture: picture('contest'),
    path: '/contest',
  },
  {
    id: 302,
    from: -20,
    to: -6,
    title: { zh: '新手福利周', en: 'A week for newcomers' },
    picture: picture('welcome'),
    path: '/welcome',
  },
]
