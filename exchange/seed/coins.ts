import type { Coin } from '../world/Coin'

const coin = (code: string, digits: number, zh: string, en = code, rest: Partial<Coin> = {}): [string, Coin] => [
  code,
  {
    code,
    digits,
    names: { zh, en, hk: zh },
    chains: [],
    isOpen: true,
    fee: digits ? '0.001' : '1',
    minimum: digits ? '0.01' : '10',
    toFutures: false,
    ...rest,
  },
]
const chains = [
  { name: 'ERC20', isEth: true, fee: '3' },
  { name: 'TRC20', isEth: false, fee: '1' },
]

/** By their codes. */
export const createCoins = (): Map<string, Coin> =>
  new Map([
    coin('USDT', 4, '泰达币', 'Tether', { chains, fee: '3', minimum: '10', toFutures: true }),
    coin('DQ', 4, 'DQ', 'DQ', { fee: '5', minimum: '50' }),
    coin('BTC', 8, '比特币', 'Bitcoin', { fee: '0.0005' }),
    coin('ETH', 8, '以太坊', 'Ethereum', { chains: [{ name: 'ERC20', isEth: true, fee: '0.005' }] }),
    coin('QV', 4, 'QV', 'QV', { fee: '2', minimum: '20' }),
    coin('XRP', 6, '瑞波币', 'Ripple', { fee: '0.25', minimum: '20', hasMemo: true }),
    coin('LTC', 8, '莱特币', 'Litecoin', { isOpen: false }),
    coin('TRX', 0, '波场', 'Tron'),
    coin('NEW', 4, '新币', 'Newcoin'),
    coin('HALT', 4, '停牌币', 'Haltcoin'),
    ...['USDT', 'BTC', 'ETH'].map((of) => coin(`${of}K`, 8, `${of} 审计通证`, `${of} audit token`, { auditOf: of })),
  ])
