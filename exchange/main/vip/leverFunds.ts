import type { Method } from '../../call'
import { inMoney, plain } from '../../valuation'
import { type Account, type Balance, decimal, isAbove, zero } from '../../world/Ledger'
import type { SpotMarket } from '../../world/SpotMarket'
import type { World } from '../../world/World'

const keepRate = decimal('1.1')
const owed = ({ borrowed, interest }: Balance) => borrowed.plus(interest)
const held = ({ available, frozen }: Balance) => available.plus(frozen)

/** One side of an account: `c` for the coin, `f` for what pays for it. */
function side(world: World, userId: string, account: Account, coin: string, letter: 'c' | 'f') {
  const balance = world.ledger.balance(userId, account, coin)
  const price = world.worth(coin)
  const available = inMoney(world, balance.available.times(price))
  const net = inMoney(world, held(balance).minus(owed(balance)).times(price))
  const { names, digits } = world.coins.get(coin) ?? { names: { en: coin }, digits: 8 }
  const fields = {
    ...{ ShowName: coin, EnName: names.en, UnitDecimal: digits },
    ...{ Available: plain(balance.available), AvailableUSD: available.usd, AvailableCNY: available.cny },
    ...{ NetCNY: net.cny, NetUSD: net.usd, NetBtc: net.btc, Freeze: plain(balance.frozen) },
    ...{ LoanIn: plain(balance.borrowed), LoanOut: '0', Overdraft: plain(balance.interest) },
    CanLoanIn: plain(world.loans.canBorrow(userId, account, coin)),
  }
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [letter + name, value]))
}

/** The price at which what the account holds is only worth 1.1 times what it owes. */
function unwindPrice(coin: Balance, money: Balance, { priceDigits }: SpotMarket): string {
  const missing = owed(money).times(keepRate).minus(held(money))
  const amount = held(coin).minus(owed(coin).times(keepRate))
  const price = amount.compare(zero) === 0 ? zero : missing.over(amount)
  return isAbove(price) ? price.formatNum(priceDigits) : '0'
}

/** The isolated margin accounts that the user has ever held something in. */
export const getLeverFunds: Method = ({ world, user: { userId }, values }) => {
  const { ledger, loans } = world
  const used = new Set(ledger.entries(userId).map(({ account }) => account))
  const markets = [...world.spotMarkets.values()].filter(({ name }) => used.has(`lever ${name}`))
  const labels = values.lang === '1' ? ['安全', '预警'] : ['Safe', 'At risk']
  return {
    levers: markets.map((market) => {
      const account: Account = `lever ${market.name}`
      const [coin, money] = [market.coin, market.quote].map((one) => ledger.balance(userId, account, one)) as [
        Balance,
        Balance,
      ]
      const { rate = '-', status } = loans.risk(userId, account)
      const sum = loans.sum(userId, account)
      const [total, debt, net] = [sum.money, sum.debt, sum.money.minus(sum.debt)].map((one) => inMoney(world, one))
      return {
        ...{ showName: market.name, key: market.name.replace('/', '').toLowerCase(), cUnitTag: market.coin },
        ...side(world, userId, account, market.coin, 'c'),
        ...side(world, userId, account, market.quote, 'f'),
        couldTransferOutCoin: plain(loans.canTakeOut(userId, account, market.coin)),
        couldTransferOutFiat: plain(loans.canTakeOut(userId, account, market.quote)),
        ...{
          totalConvertCNY: total?.cny,
          totalConvertUSD: total?.usd,
          netConvertCNY: net?.cny,
          netConvertUSD: net?.usd,
        },
        ...{ loanInConvertCNY: debt?.cny, loanInConvertUSD: debt?.usd, loanOutConvertCNY: '0', loanOutConvertUSD: '0' },
        ...{ unwindPrice: unwindPrice(coin, money, market), leverMultiple: '5', level: '1', repayLock: false },
        ...{ repayLeverShow: rate, status, repayLevel: status, statusShow: labels[Number(status > 2)] },
      }
    }),
  }
}
