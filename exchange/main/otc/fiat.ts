import type { Call, Method } from '../../call'
import { address } from '../../shared/addresses'
import { pageOf } from '../../shared/records'
import { plain } from '../../shared/valuation'
import { decimal } from '../../world/Ledger'
import { Refused } from '../../world/Refused'
import type { WireOrder } from '../../world/Wires'

const coins: [code: string, name: string][] = [
  ['USDT', 'Tether'],
  ['BTC', 'Bitcoin'],
  ['ETH', 'Ethereum'],
]
const fiats: [code: string, name: string, symbol: string, worth: string][] = [
  ['USD', 'US dollar', '$', '1'],
  ['EUR', 'Euro', '€', '1.08'],
  ['HKD', 'Hong Kong dollar', 'HK$', '0.128'],
]

/** What cards can buy, and with what. */
export const getAllMarket: Method = () => ({
  coins: coins.map(([coin_code, coin_name]) => ({ coin_code, coin_name })),
  fiats: fiats.map(([fiat_code, fiat_name, fiat_symbol]) => ({ fiat_code, fiat_name, fiat_symbol })),
})

/** The coins that one unit of the fiat buys before the partner's share. */
function rateOf({ world, need }: Call): number {
  const [coin = '', fiat = ''] = need('market').split('_')
  const [, , , worth] = fiats.find(([code]) => code === fiat) ?? []
  if (!worth || !coins.some(([code]) => code === coin))
    throw new Refused('1002', `${coin} can't be bought with ${fiat}`)
  return Number(decimal(worth).over(world.worth(coin)).formatNum(8))
}

const partner = (id: number, payName: string) => ({
  id,
  payName,
  createTime: 0,
  updateTime: 0,
  chanelEmail: `help@${payName.toLowerCase()}.example.org`,
  agreementUrl: address(payName.toLowerCase(), '/terms'),
})

export const getMarketAndPrice: Method = (call) => {
  const rate = rateOf(call)
  return [
    { ...partner(1, 'Banxa'), rate: Number((rate * 0.98).toFixed(8)) },
    { ...partner(2, 'Simplex'), rate },
    { ...partner(3, 'AdvCash'), rate, fee: Number((rate * 2).toFixed(8)) },
    {
      ...partner(4, 'itez'),
      rate,
      exchangeRate: Number((1 / rate).toFixed(8)),
      fromFee: 2,
      toFee: Number((rate * 1).toFixed(8)),
    },
  ]
}

/** This partner names a price for one amount only. */
export const getSimpexQuot: Method = (call) => [
  { ...partner(2, 'Simplex'), rate: Number((rateOf(call) * Number(call.need('amount')) * 0.97).toFixed(6)) },
]

export const createPayOrder: Method = ({ user, need, values }) => {
  const payChannel = need('payChannel')
  const order = {
    source: need('source'),
    target: need('target'),
    amount: need('amount'),
    coinAmount: values.coinAmount,
  }
  if (!(Number(order.amount) > 0)) throw new Refused('2041', { zh: '请输入金额', en: 'Enter an amount' })
  return {
    ...order,
    payChannel,
    userId: user.userId,
    lan: 'en',
    version: '2',
    url: address(payChannel.toLowerCase(), '/pay'),
    return_url_success: address('www'),
  }
}

export const getC2cAd: Method = ({ world: { wires } }) =>
  wires.offer && {
    id: wires.offer.id,
    price: Number(`${wires.offer.price}`),
    remainMoney: Number(`${wires.offer.rest}`),
    minMoney: Number(`${wires.offer.minMoney}`),
    maxMoney: Number(`${wires.offer.maxMoney}`),
  }

export const c2cUsdOrder: Method = ({ world, user, need }) => ({
  id: world.wires.place(user.userId, need('adId'), need('price'), need('amount'), need('money')).id,
})

const record = ({ id, amount, money, time, status }: WireOrder) => ({
  id,
  amount: Number(plain(amount)),
  money: Number(plain(money)),
  orderTime: time,
  status,
  remark: `QV${id}`,
  receiveUserInfo: JSON.stringify({
    receiveName: 'QV Trading Ltd',
    receiveAddr: '1 Main Street, Springfield',
    receiveAccount: '4411002299',
  }),
  receiveBankInfo: JSON.stringify({
    receiveBankABA: '021000000',
    receiveBankSWFT: 'EXMPUS33',
    receiveBankName: 'First Example Bank',
  }),
})
const own = ({ world, user }: Call) => world.wires.orders.filter(({ userId }) => userId === user.userId).toReversed()

export const getC2cOrderPage: Method = (call) => pageOf(own(call), call.values).map(record)

export const getC2cOrder: Method = (call) => {
  const order = own(call).find(({ id }) => String(id) === call.need('orderId'))
  if (!order) throw new Refused('1002', { zh: '没有该订单', en: 'There is no such order' })
  return record(order)
}
