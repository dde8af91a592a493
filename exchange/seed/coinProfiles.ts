interface CoinProfile {
  /** The day of the first coins. */
  issued: string
  /** How many there are, and how many there can be: 0 where nothing limits them. */
  supply: number
  maximum: number
  about: { zh: string; en: string }
}

const profile = (issued: string, supply: number, maximum: number, zh: string, en: string): CoinProfile => ({
  issued,
  supply,
  maximum,
  about: { zh, en },
})

/** What is told about a coin, by its code. Of a new one nothing is known yet. */
export const coinProfiles: Record<string, CoinProfile> = {
  BTC: profile(
    '2009-01-03',
    19_600_000,
    21_000_000,
    '比特币是一种点对点的电子现金。没有人单独管理它：每一笔交易都由网络中的所有参与者共同核对，并写入一份公开的账本。\n\n它的总量有上限，新币随着每个区块产生，数量每四年减半。',
    'Bitcoin is electronic cash that passes from one person to another. Nobody manages it alone: everyone in the network checks each payment and writes it into one public ledger.\n\nThere will never be more than a fixed number of coins. New ones come with each block, half as many after every four years.',
  ),
  ETH: profile(
    '2015-07-30',
    120_200_000,
    0,
    '以太坊是一个可以运行程序的区块链。写在上面的合约会按约定自动执行，以太币用来支付运行它们的费用。',
    'Ethereum is a blockchain that runs programs. A contract written on it is carried out by itself, as agreed, and the coin pays for running it.',
  ),
  USDT: profile(
    '2014-10-06',
    83_000_000_000,
    0,
    '泰达币的价格与美元挂钩，常用来为其他币种计价。',
    'Tether follows the price of the dollar. Most other coins are priced in it.',
  ),
  DQ: profile(
    '2020-05-20',
    1_000_000_000,
    1_000_000_000,
    'DQ 的价格与人民币挂钩，用来为 DQ 交易区的币种计价。',
    'DQ follows the price of the yuan and pays for the coins of its own trading area.',
  ),
  QV: profile(
    '2019-08-08',
    420_000_000,
    1_000_000_000,
    'QV 是本平台的平台币。用它支付手续费可以享受折扣，持有者还能参与新币首发。',
    'QV is the coin of this exchange. Fees paid with it are lower, and its holders may take part when new coins are launched.',
  ),
  XRP: profile(
    '2012-06-02',
    54_000_000_000,
    100_000_000_000,
    '瑞波币用于在不同货币之间快速转账，一笔转账只需几秒钟。',
    'Ripple carries payments from one currency to another within a few seconds.',
  ),
  LTC: profile(
    '2011-10-07',
    74_000_000,
    84_000_000,
    '莱特币源自比特币，出块更快，总量是比特币的四倍。',
    'Litecoin grew out of Bitcoin. Its blocks come faster, and there are four times as many coins.',
  ),
  TRX: profile(
    '2017-08-28',
    88_000_000_000,
    0,
    '波场是一个面向数字内容的区块链，转账费用很低。',
    'Tron is a blockchain for digital content, and moving its coin costs very little.',
  ),
}
