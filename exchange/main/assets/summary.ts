import type { Method } from '../../call'
import { inMoney } from '../../shared/valuation'
import { type Account, zero } from '../../world/Ledger'

const isIsolated = (account: Account) => account.startsWith('lever ')

/** The accounts behind each figure. */
const parts: Record<string, (account: Account) => boolean> = {
  spot: (account) => account === 'spot',
  lever: (account) => account === 'cross' || isIsolated(account),
  cross: (account) => account === 'cross',
  isolatedLever: isIsolated,
  financial: (account) => account === 'wealth',
  quantitative: (account) => account === 'bots',
  mort: () => false,
  pledge: (account) => account.startsWith('pledge '),
  futuresPledge: () => false,
}

/** The misspelt names are those that clients ask for. */
const nameOf = (key: string) => key.replace(/^mortNet(?=TotalIn(Usd|Btc|Usdt)$)/, 'morNet')

/** What each account of the user is worth, with its debts and without them. Audit tokens don't count until they are free. */
export const assetsConvert: Method = ({ world, user: { userId } }) => {
  const accounts = [...new Set(world.ledger.entries(userId).map(({ account }) => account))]
  const coins = [...world.coins.values()].filter(({ auditOf }) => !auditOf)
  const figures = Object.entries(parts).flatMap(([name, isPart]) => {
    let [gross, debt] = [zero, zero]
    for (const account of accounts.filter(isPart))
      for (const { code } of coins) {
        const { available, frozen, borrowed, interest } = world.ledger.balance(userId, account, code)
        gross = gross.plus(available.plus(frozen).times(world.worth(code)))
        debt = debt.plus(borrowed.plus(interest).times(world.worth(code)))
      }
    return [
      [name, gross],
      [`${name}Net`, gross.minus(debt)],
    ] as const
  })
  return Object.fromEntries(
    figures.flatMap(([name, value]) => {
      const { usd, cny, btc } = inMoney(world, value)
      const dq = value.over(world.worth('DQ')).formatNum(4)
      const shown = { Rmb: cny, Usd: usd, Btc: btc, Dq: dq, Usdt: value.formatNum(4) }
      return Object.entries(shown).map(([unit, text]) => [nameOf(`${name}TotalIn${unit}`), text])
    }),
  )
}
