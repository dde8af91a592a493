import { listOf, type Read, record, recordsOf } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { ContractAccount } from '../model/areas'
import { FuturesBillModel, FuturesBillTypeModel, MarginHistoryModel } from '../model/bills'
import { FuturesFreeze } from '../model/settings'

const host = FuturesNetworkTool.futuresFundHostDomain
const pageSize = 20

type BillType = ReturnType<typeof FuturesBillTypeModel>

const freezes = record({ list: recordsOf(FuturesFreeze) })
const bills = record({ list: recordsOf(FuturesBillModel.fromJson) })
const changes = record({ list: recordsOf(MarginHistoryModel) })
const summary: Read<Record<string, unknown>> = (data) => ({ ...(data as object) })

let billTypes: ReadonlyMap<string, BillType> | undefined

/** The money of a contract account. What does not arrive is nothing. */
export const FuturesFundRemoteService = {
  getBalance: ({ path, account }: ContractAccount, currencyId = '') =>
    FuturesGeneral.ask(host(path), 'balance', recordsOf(FuturesAssetsModel.fromJson), {
      futuresAccountType: account,
      currencyId,
    }),
  /** The account's summary, as the finance screens read it. */
  assetInfoEx: ({ path, account }: ContractAccount) =>
    FuturesGeneral.ask(host(path), 'assetInfoEx', summary, { futuresAccountType: account }),
  /** In one market, or in all together. */
  getFreeze: async ({ path }: ContractAccount, marketId = '') =>
    (await FuturesGeneral.ask(host(path), 'getFreeze', freezes, { marketId, freezeType: 5 }))?.list,

  /** Range 0 are the last days, 1 all before them. */
  getBill: async (area: string, futuresAccountType: string, page: { isHistory: string; pageNum: string }) =>
    (await FuturesGeneral.ask(host(area), 'getBill', bills, { futuresAccountType, ...page, pageSize }))?.list,
  /** What the kinds of bills are called, by their codes. They are asked for until they have come. */
  async getBillTypes(area: string): Promise<ReadonlyMap<string, BillType>> {
    if (!billTypes) {
      const types = await FuturesGeneral.ask(host(area), 'getBillTypeList', listOf(FuturesBillTypeModel))
      billTypes = types && new Map(types.map((type) => [String(type.code), type]))
    }
    return billTypes ?? new Map()
  },
  marginHistory: async (area: string, symbol: string, type: string, pageNum: string) =>
    (await FuturesGeneral.ask(host(area), 'marginHistory', changes, { symbol, type, pageNum, pageSize }))?.list,
}
