import { PageState } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import { QVSpotOptionalRequest } from 'qv_trade_base/common/QVSpotOptionalRequest'
import { spotSymbol } from 'qv_trade_base/common/spotPrices'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { coinsOf, QVMarketOptionalModel } from 'qv_trade_base/model/QVMarketOptionalModel'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { LocalData } from '../common/QVTransactionProvider'
import type { MarketSource } from './QVMarketListPage'

type Rows = readonly QVMarketPriceModel[]

type Pair = Pick<QVTransPairsModel, 'currencyType' | 'exchangeType'> & Partial<QVTransPairsModel>

function rowOf({ currencyType, exchangeType, leverMultiple }: Pair): QVMarketPriceModel {
  return QVMarketPriceModel.of({
    symbol: spotSymbol(currencyType, exchangeType),
    currencyName: currencyType,
    exchangeName: exchangeType,
    leverMultiple: String(leverMultiple ?? ''),
  })
}

/** The market picker: it has all markets at hand, so that a tab or a letter typed shows its list at once. */
export class QVMarketChoicePageState extends PageState {
  readonly searchInputController = new TextController()
  readonly areas = LocalData.getTransArea()
  /** The favourites stand first; the picker opens on the first area. */
  readonly tabs = new TabController(this.areas.length ? 1 : 0)
  markets: Rows | undefined = undefined

  constructor(private readonly category: TransactionCategory) {
    super()
  }

  override async initState(): Promise<void> {
    this.markets = (await QVTransPairsModelEx.getAllTransPairsByCategory(this.category)).map(rowOf)
  }

  areaSource = (area: string): MarketSource => ({
    area,
    rows: () => this.markets?.filter(({ exchangeName }) => exchangeName === area),
  })

  readonly searchSource: MarketSource = {
    rows: () => {
      const keyword = this.searchInputController.text.toUpperCase()
      const holds = (name: string) => name.toUpperCase().includes(keyword)
      return this.markets?.filter(({ currencyName, exchangeName }) => holds(currencyName) || holds(exchangeName))
    },
  }

  /** One that is no longer offered keeps its place. */
  readonly favouritesSource: MarketSource = {
    rows: () => {
      const { markets } = this
      const offered = new Map(markets?.map((row) => [row.symbol, row]))
      return (
        markets &&
        favourites().spot?.map((one) => {
          const [currencyType, exchangeType] = coinsOf(one.marketName)
          return offered.get(QVMarketOptionalModel.symbol(one)) ?? rowOf({ currencyType, exchangeType })
        })
      )
    },
    load: async () =>
      !QVUserInfoManager.sharedInstance.isLogin || !!(await QVSpotOptionalRequest.requestMarketOptionalList()),
  }
}
