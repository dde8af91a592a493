import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVMenuDialog } from 'qv_common/dialog/QVMenuDialog'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { findServicePage, openServicePage } from 'qv_common/utils/servicePages'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import type { QVTransaction } from 'qv_transaction/QVTransaction'
import { openHistoryPage } from '../../actions/openHistoryPage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVFuturesMarket } from './QVFuturesMarket'
import type { QVFuturesPageState } from './QVFuturesPageState'

// What explains the page, and the ways that lead on from it.

export const showTagPriceInfo = () =>
  QVCommonHintDialog.show({
    content: localized('标记价格介绍'),
    bgImage: contractBackground(),
    actionList: [QVCommonHintAction.sure(localized('好的'))],
  })

/** Only the futures have a page about the rates of the past. */
export async function fundRateInfoOnTap({ market, family }: QVFuturesPageState): Promise<void> {
  const showsHistory = await QVCommonHintDialog.show<boolean>({
    title: localized('资金费率'),
    content: localized('买方及卖方在下个资金时段要交换资金费率。费率为正，买方支付卖方。费率为负，卖方支付买方。'),
    actionList: [
      family.isPerpetual
        ? QVCommonHintAction.sure(localized('资金费率历史'), { onTap: (close) => close(true) })
        : QVCommonHintAction.sure(localized('好的')),
    ],
  })
  if (showsHistory) await openMarketPage(market, 'historical-rate', localized('资金费率'))
}

/** A page of the exchange's site about a market. */
async function openMarketPage({ symbol, areaType }: QVFuturesMarket, name: string, title: string): Promise<void> {
  const isHere = stillHere()
  const site = await findServicePage('visitBaseDomainApp')
  const area = areaType === 'DQ' ? 'dq-' : ''
  const path = `futures-${area}detail/${name}/${symbol.toLowerCase()}`
  if (site && isHere()) await pushWebPage(`${site}/${Localized.lanShortNameService}/${path}`, { title })
}

export async function moreIconOnTap(page: QVFuturesPageState, button: Element): Promise<void> {
  const history = {
    identify: '历史记录',
    title: localized('历史记录'),
    icon: images['icon_futures_history.png'],
    open: () => navigateToEntrustPage(page),
  }
  const rates = {
    identify: '资金费率',
    title: localized('资金费率'),
    icon: images['ico_futures_rate.png'],
    open: () => openMarketPage(page.market, 'historical-rate', localized('资金费率')),
  }
  const data = {
    identify: '大数据',
    title: localized('大数据'),
    icon: images['ico_futures_bigdata.png'],
    open: () => openMarketPage(page.market, 'big-data', localized('大数据')),
  }
  const items = page.family.isPerpetual ? [history, rates, data] : [history]
  const chosen = await QVMenuDialog.show(items, button)
  await items.find((item) => item === chosen)?.open()
}

export const navigateToOnlineService = () => void openServicePage('onlineServiceUrl', localized('在线客服'))

export const navigateToKLinePage = ({ market, family }: QVFuturesPageState) =>
  QVModuleService.pages<QVTransaction>('qv_transaction')?.KLinePage({
    presenterInterface: QVModuleService.invoke(
      family.isPerpetual ? 'qv_futures' : 'qv_diff',
      'getKLineDataPresenterInterface',
    ),
    currency: market.currency,
    exchange: market.exchange,
    areaType: market.area.picker,
  })

/** What the user has done in this market, and in others. */
export const navigateToEntrustPage = ({ market, family }: QVFuturesPageState) =>
  openHistoryPage({
    currency: market.currency,
    exchange: market.exchange,
    type: family.isPerpetual ? 1 : 2,
    futuresAccountType: market.area.account,
    currencyType: market.area.path,
  })
