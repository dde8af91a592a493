interface Notice {
  zh: string
  en: string
}

/** What people are told as soon as they want to deposit ("1") or withdraw ("2") a coin, and what stands in the page's notes. */
export const popups: { coin: string; type: '1' | '2'; text: Notice; tips?: Notice }[] = [
  {
    coin: 'BTC',
    type: '1',
    text: { zh: '比特币网络拥堵，到账可能延迟。', en: 'The Bitcoin network is busy. Deposits may take longer.' },
  },
  {
    coin: 'ETH',
    type: '2',
    text: {
      zh: '以太坊钱包升级中，提现可能延迟。',
      en: 'Our Ethereum wallet is being updated. Withdrawals may take longer.',
    },
    tips: { zh: '以太坊提现通常需要30分钟', en: 'Withdrawals of ETH usually take 30 minutes' },
  },
]

/** What stands on the pages of a coin, by the name of the place. */
export const elements: Record<string, Notice> = {
  x_USDT_warning: {
    zh: '充值需要网络确认。最小充值金额为1USDT。低于最小金额的充值将不会到账。',
    en: 'Deposits wait for confirmations. The least is 1 USDT. Smaller deposits are lost.',
  },
  x_BTC_warning: { zh: '充值需要6个网络确认。', en: 'Deposits wait for 6 confirmations.' },
}

/** The note of every coin's withdrawals. */
export const withdrawalNote: Notice = {
  zh: '手续费从提现数量中扣除，平台内转账也一样。',
  en: 'The fee is taken out of the amount, also when you send to somebody here.',
}
