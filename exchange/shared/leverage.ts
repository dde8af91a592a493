import type { Call } from '../call'
import { type Account, type Balance, decimal, isAbove, zero } from '../world/Ledger'
import { marginTerms } from '../world/Loans'
import { Refused } from '../world/Refused'
import type { SpotMarket } from '../world/SpotMarket'
import type { World } from '../world/World'
import { inMoney, plain } from './valuation'

const keepRate = decimal(marginTerms.forceRepayRate)
const owed = ({ borrowed, interest }: Balance) => borrowed.plus(interest)
const held = ({ available, frozen }: Balance) => available.plus(frozen)

/** One side of an account: `c` for the coin, `f` for what pays for it. */
function side(world: World, userId: string, account: Account, coin: string, letter: 'c' | 'f') {
  const balance = world.ledger.balance(userId, account, coin)
  const price = world.worthIn(account, coin)
  const available = inMoney(world, balance.available.times(price))
  const net = inMoney(world, held(balance).minus(owed(balance)).times(price))
  const { names, digits } = world.coins.get(coin) ?? { names: { en: coin }, digits: 8 }
  const fields = {
    ShowName: coin,
    EnName: names.en,
    UnitDecimal: digits,
    Available: plain(balance.available),
    AvailableUSD: available.usd,
    AvailableCNY: available.cny,
    NetCNY: net.cny,
    NetUSD: net.usd,
    NetBtc: net.btc,
    Freeze: plain(balance.frozen),
    LoanIn: plain(balance.borrowed),
    LoanOut: '0',
    Overdraft: plain(balance.interest),
    CanLoanIn: plain(world.loans.canBorrow(userId, account, coin)),
  }
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [letter + name, value]))
}

/** The price at which the account is sold. */
function unwindPrice(coin: Balance, money: Balance, { priceDigits }: SpotMarket): string {
  const missing = owed(money).times(keepRate).minus(held(money))
  const amount = held(coin).minus(owed(coin).times(keepRate))
  const price = amount.compare(zero) === 0 ? zero : missing.over(amount)
  return isAbove(price) ? price.formatNum(priceDigits) : '0'
}

/** The isolated margin account of a market, as clients read it. */
export function leverage({ world, user: { userId }, isChinese }: Call, market: SpotMarket): Record<string, unknown> {
  const { ledger, loans } = world
  const { name, coin, quote } = market
  const account: Account = `lever ${name}`
  const { rate = '-', status } = loans.risk(userId, account)
  const { money, debt } = loans.sum(userId, account)
  const [total, owing, net] = [inMoney(world, money), inMoney(world, debt), inMoney(world, money.minus(debt))]
  const labels = isChinese ? ['安全', '预警'] : ['Safe', 'At risk']
  return {
    showName: name,
    key: name.replace('/', '').toLowerCase(),
    cUnitTag: coin,
    ...side(world, userId, account, coin, 'c'),
    ...side(world, userId, account, quote, 'f'),
    couldTransferOutCoin: plain(loans.canTakeOut(userId, account, coin)),
    couldTransferOutFiat: plain(loans.canTakeOut(userId, account, quote)),
    totalConvertCNY: total.cny,
    totalConvertUSD: total.usd,
    netConvertCNY: net.cny,
    netConvertUSD: net.usd,
    loanInConvertCNY: owing.cny,
    loanInConvertUSD: owing.usd,
    loanOutConvertCNY: '0',
    loanOutConvertUSD: '0',
    unwindPrice: unwindPrice(ledger.balance(userId, account, coin), ledger.balance(userId, account, quote), market),
    leverMultiple: String(marginTerms.multiple),
    level: '1',
    repayLock: false,
    repayLeverShow: rate,
    status,
    repayLevel: status,
    statusShow: labels[Number(status > 2)],
  }
}

/** The market whose isolated account a call names. */
export function marginMarketOf({ world, need }: Call): SpotMarket {
  const market = world.marketNamed(need('marketName'))
  if (market.hasMargin) return market
  throw new Refused('2003', { zh: `${market.name}不支持杠杆`, en: `${market.name} has no margin account` })
}
