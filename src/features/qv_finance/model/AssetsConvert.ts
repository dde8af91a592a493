import { observed } from 'platform/PageState'
import { asText, at, or, type Read, record } from 'platform/read'
import { ofSession } from 'qv_common/model/ofSession'
import { General } from 'qv_common/network/General'
import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { noteFirstFunding } from './firstFunding'
import { sum, type Worth } from './Worth'

const figure = or(asText, '0')
const account = (name: string, dq = 'Dq', usdt = 'Usdt') =>
  record({
    USDT: at(`${name}TotalIn${usdt}`, figure),
    DQ: at(`${name}TotalIn${dq}`, figure),
    BTC: at(`${name}TotalInBtc`, figure),
  })
/** What the reply holds under flat names, by account. */
const accounts = {
  spot: account('spot'),
  finance: account('financial'),
  crossLever: account('cross'),
  crossNetLever: account('crossNet'),
  isolatedLever: account('isolatedLever'),
  isolatedNetLever: account('isolatedLeverNet'),
  pledgeNet: account('pledgeNet'),
  quantitative: account('quantitative'),
  // Without a value in DQ: that of CNY stands for it.
  futuresPledge: account('futuresPledgeNet', 'Rmb', 'Usd'),
}
type Accounts = Record<keyof typeof accounts, Worth>
const summary: Read<Accounts> = (data) =>
  Object.fromEntries(Object.entries(accounts).map(([name, read]) => [name, read(data)])) as Accounts

const contractWorth = (name: string) =>
  record({
    USDT: at(`usdt.usd.${name}`, figure),
    DQ: at(`usdt.cny.${name}`, figure),
    BTC: at(`usdt.btc.${name}`, figure),
  })
const usdFutures = {
  balance: contractWorth('accountBalance'),
  /** With the profit of open positions. */
  net: contractWorth('accountNetBalance'),
  profit: contractWorth('allUnrealizedPnl'),
}

/** The second contract names no value in other money, so the rates give it. */
export function worthOfUsdt(amount?: string): Worth | undefined {
  const { usdt2dq = '', usdt2btc = '' } = QVExchangeRateManager.getExchangeRateModel() ?? {}
  if (amount === undefined || !StringUtil.isNum(usdt2dq) || !StringUtil.isNum(usdt2btc)) return undefined
  return {
    USDT: amount,
    DQ: StringUtil.multiplyDecStr(amount, usdt2dq),
    BTC: StringUtil.multiplyDecStr(amount, usdt2btc),
  }
}

/** What the signed-in user holds in each account; a member is missing until it has once arrived. */
class AssetsConvert {
  main?: Accounts = undefined
  usdFutures?: Record<keyof typeof usdFutures, Worth> = undefined
  /** USDT in the second contract, with what its positions and orders hold. */
  diffBalance?: string = undefined

  get diffFutures(): Worth | undefined {
    return worthOfUsdt(this.diffBalance)
  }

  /** Everything together. */
  get total(): Worth | undefined {
    const { main, usdFutures, diffFutures } = this
    if (!main || !usdFutures) return undefined
    const { spot, finance, crossNetLever, isolatedNetLever, pledgeNet, quantitative, futuresPledge } = main
    const parts = [spot, finance, crossNetLever, isolatedNetLever, pledgeNet, quantitative, futuresPledge]
    return sum(...parts, usdFutures.balance, usdFutures.profit, diffFutures)
  }

  /** The futures account as a row and a page show it. */
  get futuresNet(): Worth | undefined {
    return sum(this.usdFutures?.net, this.main?.futuresPledge)
  }

  // Each tells whether an answer has come. Without one, what was known before stays.

  async requestFinanceTotalAssets(): Promise<boolean> {
    const main = await General.ask('assets', 'assetsConvert', {}, summary)
    this.main = main ?? this.main
    return !!main
  }

  async requestFinanceFuturesTotalAssets(): Promise<boolean> {
    const info = await QVModuleService.use<QvFutures>('qv_futures')?.requestAssetInfo()
    if (info)
      this.usdFutures = {
        balance: usdFutures.balance(info),
        net: usdFutures.net(info),
        profit: usdFutures.profit(info),
      }
    return !!info
  }

  async requestFinanceDiffTotalAssets(): Promise<boolean> {
    // The account's own balance leaves out what is not free.
    const coins = await QVModuleService.use<QvDiff>('qv_diff')?.requestAssetList()
    if (coins) this.diffBalance = coins.find(({ name }) => name.toUpperCase() === 'USDT')?.amount ?? '0'
    return !!coins
  }

  readonly refresh = async (): Promise<boolean> => {
    const answers = await Promise.all([
      this.requestFinanceTotalAssets(),
      this.requestFinanceFuturesTotalAssets(),
      this.requestFinanceDiffTotalAssets(),
    ])
    if (this.total) noteFirstFunding(this.total)
    return answers.every(Boolean)
  }
}

export const assets = ofSession(() => observed(new AssetsConvert()))
