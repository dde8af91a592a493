import type { Method } from '../../call'
import { address } from '../../shared/addresses'
import { inMoney, plain } from '../../shared/valuation'
import type { Coin } from '../../world/Coin'
import { neededConfirmations } from '../../world/Deposits'
import { zero } from '../../world/Ledger'

/** Every coin that the user has ever had in the spot account, and what it is all worth but for the audit tokens. */
export const getUserAssets: Method = ({ world, user: { userId } }) => {
  const { coins, ledger, worth } = world
  const entries = ledger.entries(userId).filter(({ account }) => account === 'spot')
  let total = zero
  const balances = [...new Set(entries.map(({ coin }) => coin))].map((coin) => {
    const { available, frozen } = ledger.balance(userId, 'spot', coin)
    const value = available.plus(frozen).times(worth(coin))
    const { usd, cny, btc } = inMoney(world, value)
    const { isOpen = false, digits = 8, auditOf } = coins.get(coin) ?? {}
    if (!auditOf) total = total.plus(value)
    return {
      currencyType: coin,
      unitTag: coin,
      unitDecimal: digits,
      isCanWithdraw: isOpen,
      isCanRecharge: isOpen,
      available: plain(available),
      frozen: plain(frozen),
      coinInRmb: cny,
      coinInUsd: usd,
      coinInUsdt: value.formatNum(4),
      coinInBtc: btc,
      coinInDQ: value.over(worth('DQ')).formatNum(4),
    }
  })
  return { userAccount: { balances, totalInRmb: inMoney(world, total).cny, totalInUsdt: total.formatNum(4) } }
}

/** Margin orders borrow what is missing. */
export const setExpressState: Method = ({ user, need }) => {
  user.enableExpress = need('enableExpress', 'true', 'false') === 'true'
}

const coinVersion = 1

/** The coins as deposits and withdrawals need them, unless the client has them already. */
export const getCurrencyData: Method = ({ world, values: { version } }) => ({
  version: coinVersion,
  ...(Number(version) !== coinVersion && { currencyDatas: [...world.coins.values()].map(currencyData) }),
})

function currencyData({ code, chains, minimum, isOpen, toFutures }: Coin) {
  const open = isOpen ? '1' : '0'
  const chainCode = (name: string) => `${code}_${name}`
  return {
    currencyType: code,
    name: code,
    minCash: minimum,
    isVisible: '1',
    canRecharge: open,
    canWithdraw: open,
    withdrawConfirmTimes: String(neededConfirmations),
    recharge2F: toFutures ? '1' : '0',
    isSelectTag: false,
    isDigtal: true,
    coinArray: JSON.stringify([{ value: address('img1', `/coin/${code}.svg`) }]),
    ...(chains.length > 0 && {
      linkCoin: JSON.stringify(
        chains.map(({ name }, index) => ({ showName: name, coinName: chainCode(name), blockChain: index + 1 })),
      ),
      withdrawCoins: chains.map(({ name }, index) => ({
        fatherFundsType: index + 1,
        showName: name,
        name: chainCode(name),
        withdrawConfirmTimes: String(neededConfirmations),
        isDefault: index === 0,
        isOpen,
      })),
    }),
  }
}
