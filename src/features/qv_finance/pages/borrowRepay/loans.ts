import { at, or, record } from 'platform/read'
import { askSecurity, type SecurityProofs } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { emptyLeverage, isPair, leverage, requestLeverFunds, sidesOf } from '../../calls/margin'
import { asAmount } from '../../model/FinanceFilter'

/** What is known of a coin that is borrowed or paid back. What only the other of the two shows is missing. */
export interface LoanFigures {
  coin: string
  borrowed: string
  canBorrow?: string
  hourlyRate?: string
  level?: string
  interest?: string
  /** What is borrowed, with its interest. */
  debt?: string
  available?: string
  /** What is available, in the user's money. */
  availableCny?: string
  availableUsd?: string
}

/** The margin account in which the user borrows: a coin of the cross one, or the isolated one of a pair. */
export interface LoanAccount {
  isPair: boolean
  /** The coin, or the pair's two. */
  coins: readonly string[]
  /** The figures of each of its coins; nothing on a failure. */
  load(isRepaying: boolean): Promise<readonly LoanFigures[] | undefined>
  /** Nothing when the user turns away from the check. */
  borrow(coin: string, amount: string): Promise<Outcome | undefined>
  repay(coin: string, amount: string): Promise<Outcome | undefined>
}

const shown = or(asAmount, '--')

/** Asks for the fund password, if the user has one. Ends with nothing when they turn away. */
async function askFundPassword(): Promise<Partial<SecurityProofs> | undefined> {
  if (QVUserInfoManager.sharedInstance.user.isHadSecurePassword !== '1') return { safePwd: undefined }
  return askSecurity('1099', { needDynamic: false, needGoogle: false })
}

const crossLoan = record({
  borrowed: at('hasLoanIn', shown),
  canBorrow: at('canLoanIn', shown),
  hourlyRate: at('rateHour', shown),
})
const crossDebt = record({
  available: at('amount', shown),
  borrowed: at('loanIn', shown),
  interest: at('overdraft', shown),
})

async function loadCrossDebt(coin: string): Promise<LoanFigures[] | undefined> {
  const row = at(coin.toLowerCase(), crossDebt)
  const figures = (await General.ask('cross', 'getCrossAsset', { coins: coin }, record({ row })))?.row
  if (!figures) return
  const { borrowed, interest } = figures
  const isKnown = StringUtil.isNum(borrowed) && StringUtil.isNum(interest)
  return [{ ...figures, coin, debt: isKnown ? StringUtil.addDecStr(borrowed, interest) : '--' }]
}

export const crossLoans = (coin: string): LoanAccount => ({
  isPair: false,
  coins: [coin],
  async load(isRepaying) {
    if (isRepaying) return loadCrossDebt(coin)
    const figures = await General.ask('cross', 'loanInfo', { coin }, crossLoan)
    return figures && [{ ...figures, coin }]
  },
  async borrow(_coin, amount) {
    const proofs = await askFundPassword()
    return proofs && moveMoney('cross', 'doLoan', { coin, amount, ...proofs })
  },
  async repay(_coin, repayAmount) {
    const proofs = await askFundPassword()
    return proofs && moveMoney('cross', 'doRepay', { coin, repayAmount, ...proofs })
  },
})

const pairLoan = record({
  canLoanInCoin: shown,
  canLoanInFiat: shown,
  rateCoinHour: shown,
  rateFiatHour: shown,
  lever: leverage,
})
const pairDebt = record({
  coinAvailable: shown,
  coinLoanIn: shown,
  coinArrearsLx: shown,
  coinBenxi: shown,
  fiatAvailable: shown,
  fiatLoanIn: shown,
  fiatArrearsLx: shown,
  fiatBenxi: shown,
})

async function loadPairLoan(marketName: string): Promise<LoanFigures[] | undefined> {
  const loan = await General.ask('lever', 'loanInfo', { marketName }, pairLoan)
  if (!loan) return
  const [coin, quote] = sidesOf(loan.lever)
  const { level } = loan.lever
  return [
    { ...coin, level, hourlyRate: loan.rateCoinHour, canBorrow: loan.canLoanInCoin },
    { ...quote, level, hourlyRate: loan.rateFiatHour, canBorrow: loan.canLoanInFiat },
  ]
}

async function loadPairDebt(coin: string, quote: string): Promise<LoanFigures[] | undefined> {
  const [accounts, debt] = await Promise.all([
    requestLeverFunds(),
    General.ask('vip', 'getBorrowStats', { marketName: coin + quote }, pairDebt),
  ])
  if (!debt) return
  const own = accounts && (accounts.find((account) => isPair(account, coin, quote)) ?? emptyLeverage(coin, quote))
  const [ofCoin, ofQuote] = own ? sidesOf(own) : []
  const side = (name: string, letters: 'coin' | 'fiat') => {
    const { availableCny, availableUsd } = (letters === 'coin' ? ofCoin : ofQuote) ?? {}
    return {
      coin: name,
      available: debt[`${letters}Available`],
      borrowed: debt[`${letters}LoanIn`],
      interest: debt[`${letters}ArrearsLx`],
      debt: debt[`${letters}Benxi`],
      availableCny,
      availableUsd,
    }
  }
  return [side(coin, 'coin'), side(quote, 'fiat')]
}

export function isolatedLoans(coin: string, quote: string): LoanAccount {
  const marketName = coin + quote
  return {
    isPair: true,
    coins: [coin, quote],
    load: (isRepaying) => (isRepaying ? loadPairDebt(coin, quote) : loadPairLoan(marketName)),
    async borrow(borrowed, amount) {
      const proofs = await askFundPassword()
      return proofs && moveMoney('lever', 'doLoan', { marketName, coin: borrowed, amount, ...proofs })
    },
    // It alone needs no fund password.
    repay: (coinName, repayAmount) => moveMoney('lever', 'doRepayV2', { marketName, coinName, repayAmount }),
  }
}
