import type { Both } from '../seed/content'

/** A page of the exchange's site. */
export interface SitePage {
  title: Both
  text: Both
  parts: { title: Both; text: Both }[]
  /** Where it leads: another page of the site, or one of the client. */
  links?: { name: Both; to: string }[]
}

const clientPage = (module: string, pageName: string, pageParams: object = {}) =>
  `flutter://${module}/navigateToPage?${JSON.stringify({ pageName, pageParams })}`

const help: SitePage = {
  title: { zh: '帮助中心', en: 'Help' },
  text: { zh: '大家最常问的问题。', en: 'What people ask most.' },
  parts: [
    {
      title: { zh: '如何充值？', en: 'How do I deposit coins?' },
      text: {
        zh: '在“资产”中点击“充值”，选择币种和网络，再把币转到显示的地址。只能转入该币种，并且只能使用该网络。如果显示了备注（Memo），请一并填写。',
        en: 'Tap Deposit in your wallet, choose the coin and its network, and send the coins to the address shown. Send nothing but this coin, over this network only. If a memo is shown, add it.',
      },
    },
    {
      title: { zh: '我的充值在哪里？', en: 'Where is my deposit?' },
      text: {
        zh: '网络确认之后才会到账。充值记录会显示每一步。',
        en: 'It arrives once the network has confirmed it. The records of your deposits show each step.',
      },
    },
    {
      title: { zh: '提现需要多久？', en: 'How long does a withdrawal take?' },
      text: {
        zh: '我们先审核，再发送到网络，通常几分钟就能完成。币一旦发出，就无法撤回，请仔细核对地址。',
        en: 'We check it, then send it to the network. Mostly this takes some minutes. Coins that have left can’t be called back, so look at the address twice.',
      },
    },
    {
      title: { zh: '有人用了我的账户，怎么办？', en: 'Somebody else has used my account. What now?' },
      text: {
        zh: '马上在安全中心修改登录密码，其他设备会因此退出登录。然后联系客服。',
        en: 'Change your password in the security centre at once: this signs out all other devices. Then write to us.',
      },
    },
  ],
  links: [{ name: { zh: '联系客服', en: 'Write to support' }, to: '/service' }],
}

const service: SitePage = {
  title: { zh: '在线客服', en: 'Support' },
  text: { zh: '全天候为您解答，通常一小时内回复。', en: 'We answer day and night, mostly within an hour.' },
  parts: [
    {
      title: { zh: '给我们写信', en: 'Write to us' },
      text: {
        zh: 'support@example.org。请写明您的用户 ID。如果与充值、提现或订单有关，请附上编号。',
        en: 'support@example.org. Tell us your user ID, and the number of the deposit, withdrawal or order that it is about.',
      },
    },
    {
      title: { zh: '我们绝不会问的', en: 'What we never ask for' },
      text: {
        zh: '您的密码、验证码，也不会要求您转账。谁这样要求，谁就不是我们。',
        en: 'Your passwords, your codes, or a payment. Whoever does is not from here.',
      },
    },
  ],
  links: [{ name: { zh: '帮助中心', en: 'Help' }, to: '/help' }],
}

const welcome: SitePage = {
  title: { zh: '新手福利', en: 'For newcomers' },
  text: { zh: '三小步，轻松上手。', en: 'Three small steps to begin with.' },
  parts: [
    {
      title: { zh: '1. 保护账户', en: '1. Protect your account' },
      text: {
        zh: '设置资金密码，并绑定身份验证器。没有它们，谁也转不走您的币。',
        en: 'Set a fund password and connect an authenticator. Without them nobody moves your coins.',
      },
    },
    {
      title: { zh: '2. 买入第一笔', en: '2. Buy your first coins' },
      text: { zh: '在 OTC 交易中向其他用户购买。先从小额开始。', en: 'From other people, under P2P. Begin small.' },
    },
    {
      title: { zh: '3. 看看行情', en: '3. Look at a market' },
      text: {
        zh: '图表显示价格从哪里来，委托簿显示大家现在的出价。',
        en: 'The chart shows where a price comes from, the order book what people offer now.',
      },
    },
  ],
  links: [
    { name: { zh: '买币', en: 'Buy coins' }, to: clientPage('qv_otc', 'OTCFiatMain') },
    {
      name: { zh: '查看 BTC/USDT', en: 'See BTC/USDT' },
      to: clientPage('qv_transaction', 'TradePage', { currency: 'BTC', exchange: 'USDT' }),
    },
  ],
}

const contest: SitePage = {
  title: { zh: '合约大赛', en: 'Trading contest' },
  text: { zh: '赚得最多的人瓜分 50,000 USDT。', en: 'Those who earn most share 50,000 USDT.' },
  parts: [
    {
      title: { zh: '入场券', en: 'The ticket' },
      text: {
        zh: '入场券 100 USDT，从永续合约账户支付，并作为比赛资金返还给您。应用的下一版本将开放入口。',
        en: 'It costs 100 USDT from your account for perpetual contracts, and comes back as money to trade with in the contest. The next version of the app sells it.',
      },
    },
    {
      title: { zh: '比赛期间', en: 'While it runs' },
      text: {
        zh: '您用这笔资金交易合约。亏损不会超过入场券的价格。',
        en: 'You trade contracts with this money. You can’t lose more than the ticket.',
      },
    },
    {
      title: { zh: '比赛结束', en: 'At the end' },
      text: {
        zh: '所有持仓按市价平仓，比赛资金失效，按盈利排名发奖。',
        en: 'All positions are closed at the market price, and the contest’s money is void. The prizes go by profit.',
      },
    },
  ],
}

const agreement: SitePage = {
  title: { zh: '用户协议', en: 'Terms of use' },
  text: { zh: '使用本平台，即表示您同意以下条款。', en: 'Who uses this exchange agrees to these terms.' },
  parts: [
    {
      title: { zh: '1. 您的账户', en: '1. Your account' },
      text: {
        zh: '账户只属于您本人。请妥善保管密码和验证码：用它们完成的操作，视为您本人的操作。',
        en: 'It is yours alone. Keep your passwords and codes to yourself: what is done with them counts as done by you.',
      },
    },
    {
      title: { zh: '2. 风险', en: '2. Risk' },
      text: {
        zh: '币价可能在几分钟内大幅波动。只投入您能承受损失的资金。使用杠杆和合约时，您可能失去全部保证金。',
        en: 'Prices can move far within minutes. Use only money that you can afford to lose. With leverage and contracts you can lose the whole margin.',
      },
    },
    {
      title: { zh: '3. 订单与费用', en: '3. Orders and fees' },
      text: {
        zh: '已成交的订单不能撤销。费用在您确认之前显示。',
        en: 'An order that has been filled stands. Fees are shown before you confirm.',
      },
    },
    {
      title: { zh: '4. 理财与借币', en: '4. Savings and loans' },
      text: {
        zh: '收益率会变化，不作保证。质押物价值不足时会被出售，用于偿还借款。',
        en: 'Rates change and are not guaranteed. Where a loan’s collateral is no longer worth enough, it is sold to repay the loan.',
      },
    },
    {
      title: { zh: '5. 您的资料', en: '5. Your data' },
      text: {
        zh: '我们仅在法律要求和账户安全需要时使用您的身份资料。',
        en: 'We use the papers that prove who you are only as the law asks and to keep your account safe.',
      },
    },
  ],
}

/** Those of the partners through whom people pay by card or bank. */
const partnerTerms: SitePage = {
  title: { zh: '合作伙伴条款', en: 'The partner’s terms' },
  text: { zh: '您向合作伙伴购买，而不是向交易所购买。', en: 'You buy from the partner, not from the exchange.' },
  parts: [
    {
      title: { zh: '付款', en: 'Payment' },
      text: {
        zh: '合作伙伴核对您的身份并收款。价格以付款页面显示的为准。',
        en: 'The partner checks who you are and takes the payment. The price that counts is the one on the payment page.',
      },
    },
    {
      title: { zh: '交付', en: 'Delivery' },
      text: {
        zh: '收到付款后，币会转入您的账户。币一旦送达，购买便不能撤销。',
        en: 'The coins go to your account once the payment has come. After that the purchase can’t be undone.',
      },
    },
  ],
}

/** Where a partner would take the money. */
const payment: SitePage = {
  title: { zh: '付款', en: 'Payment' },
  text: { zh: '此处不会扣款，您也不会收到币。', en: 'No card is charged here, and no coins come.' },
  parts: [
    {
      title: { zh: '可用的方式', en: 'What works instead' },
      text: {
        zh: '在 OTC 交易中向其他用户购买，或使用电汇。',
        en: 'Buy from other people under P2P, or by wire transfer.',
      },
    },
  ],
}

const download: SitePage = {
  title: { zh: '下载应用', en: 'Get the app' },
  text: { zh: '随时随地，查看行情和交易。', en: 'Markets and trading, wherever you are.' },
  parts: [
    {
      title: { zh: 'iPhone', en: 'iPhone' },
      text: {
        zh: '在 App Store 搜索 QV。需要 iOS 16.4 或更高版本。',
        en: 'Look for QV in the App Store. It needs iOS 16.4 or newer.',
      },
    },
    {
      title: { zh: '安卓', en: 'Android' },
      text: { zh: '在 Google Play 搜索 QV。', en: 'Look for QV on Google Play.' },
    },
    {
      title: { zh: '注意安全', en: 'Keep it safe' },
      text: {
        zh: '不要安装别人发给您的应用文件：它可能盗走您的币。',
        en: 'Never install a file that somebody sends you: it may take your coins.',
      },
    },
  ],
}

const authenticator: SitePage = {
  title: { zh: '身份验证器', en: 'Authenticator' },
  text: {
    zh: '手机上的一个应用，每30秒显示一个新的验证码。',
    en: 'An app on your phone that shows another code every 30 seconds.',
  },
  parts: [
    {
      title: { zh: '如何绑定', en: 'How to connect it' },
      text: {
        zh: '从应用商店安装任一身份验证器，扫描安全中心显示的二维码或输入密钥，再输入它显示的 6 位验证码。',
        en: 'Install any authenticator from your app store. Scan the QR code in the security centre, or type its key, then enter the 6 digits that the app shows.',
      },
    },
    {
      title: { zh: '保存密钥', en: 'Keep the key' },
      text: {
        zh: '把密钥抄在纸上，妥善保管。更换或丢失手机时，可以用它恢复验证器。',
        en: 'Write it down and put it in a safe place. It brings the codes back when your phone is new or lost.',
      },
    },
    {
      title: { zh: '验证码不正确？', en: 'The code is wrong?' },
      text: {
        zh: '验证码取决于手机时间。请在手机设置中打开自动设置时间。',
        en: 'It depends on your phone’s clock. Let the phone set its time by itself.',
      },
    },
  ],
}

const invite: SitePage = {
  title: { zh: '邀请好友', en: 'Bring a friend' },
  text: { zh: '好友每笔交易，您都能获得返佣。', en: 'You earn on each of their trades.' },
  parts: [
    {
      title: { zh: '如何邀请', en: 'How it works' },
      text: {
        zh: '把您的邀请码或邀请海报发给好友。好友注册时填写邀请码，即成为您的好友。',
        en: 'Send them your invitation code, or its poster. They enter the code when they sign up.',
      },
    },
  ],
}

const newCoin: SitePage = {
  title: { zh: '认识 NEW', en: 'Meet NEW' },
  text: { zh: 'NEW/USDT 即将开放交易。', en: 'The market NEW/USDT opens soon.' },
  parts: [
    {
      title: { zh: '首日规则', en: 'The first day' },
      text: {
        zh: '开盘前5分钟起可以提交限价单。首日每个账户最多买入 1,000 NEW。',
        en: 'Limit orders are taken from five minutes before the start. Each account can buy up to 1,000 NEW.',
      },
    },
    {
      title: { zh: '风险', en: 'Risk' },
      text: { zh: '新币价格波动很大。', en: 'The price of a new coin can move very far.' },
    },
  ],
}

const halving: SitePage = {
  title: { zh: '比特币减半', en: 'The halving' },
  text: { zh: '每四年，新币产量减半。', en: 'Every four years the number of new coins is cut in half.' },
  parts: [
    {
      title: { zh: '为什么？', en: 'Why?' },
      text: {
        zh: '比特币的总量不会超过 2,100 万枚。减半让新币越来越少。',
        en: 'There will never be more than 21 million bitcoins. So fewer and fewer are made.',
      },
    },
    {
      title: { zh: '价格会上涨吗？', en: 'Does the price rise?' },
      text: { zh: '过去减半后曾经上涨，但这不是保证。', en: 'It did after earlier halvings. That promises nothing.' },
    },
  ],
}

/** A transfer of coins on its network. */
const transfer = (hash: string): SitePage => ({
  title: { zh: '链上转账', en: 'Transfer' },
  text: { zh: '网络已确认这笔转账。', en: 'The network has confirmed it.' },
  parts: [
    { title: { zh: '交易哈希', en: 'Its hash' }, text: { zh: hash, en: hash } },
    {
      title: { zh: '它有什么用？', en: 'What is it for?' },
      text: {
        zh: '如果收款方没有找到这笔转账，请把哈希发给对方。',
        en: 'If the other side can’t find the coins, send them this hash.',
      },
    },
  ],
})

const pages: [address: RegExp, page: SitePage | ((name: string) => SitePage)][] = [
  [/^www\..*\/(service-)?agreement\b|\/help\/service\//, agreement],
  [/^www\..*\/help$/, help],
  [/^www\..*\/service$/, service],
  [/^www\..*\/(welcome|activity\/2)$/, welcome],
  [/^www\..*\/(contest|activity\/1|ranking|ranking\/rules)$/, contest],
  [/^www\..*\/(download|register)$/, download],
  [/^www\..*\/authenticator$/, authenticator],
  [/^www\..*\/invite$/, invite],
  [/^www\..*\/new$/, newCoin],
  [/^www\..*\/halving$/, halving],
  [/^www\..*\/tx\/(\w+)$/, transfer],
  [/\/(pay|otc-transit)$/, payment],
  [/\/(terms|agreement|terms-of-use-agreement)\/?$/, partnerTerms],
]

/** The page at an address such as www.example.org/help. */
export function sitePage(address: string): SitePage | undefined {
  for (const [pattern, page] of pages) {
    const found = pattern.exec(address)
    if (found) return typeof page === 'function' ? page(found[1] ?? '') : page
  }
}
