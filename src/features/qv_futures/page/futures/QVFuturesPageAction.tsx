import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { type Build, showQVEActionDialog, showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import {
  entrustOrderTypeText,
  entrustTypeText,
  type FuturesEntrustType,
  type FuturesMarginMode,
  type FuturesPositionMode,
  marginModeText,
  marketPriceTypeList,
  marketPriceTypeText,
  positionModeCodes,
} from '../../common/constant'
import { FuturesSettingRemoteService } from '../../common/FuturesSettingRemoteService'
import { localized } from '../../common/localized'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { changeEntrustType, changeMarket } from './QVFuturesPageStatusChange'

export const navigateToLoginPage = () => QVModuleService.pushPage('qv_login', 'LoginPage')
const isLogin = () => QVUserInfoManager.sharedInstance.isLogin

/** A choice among a few, with the present one marked. */
async function choose<T extends string>(
  list: readonly T[],
  text: (one: T) => string,
  present: T,
  take: (one: T) => void,
) {
  const items = list.map((identify) => ({ identify, text: text(identify) }))
  const chosen = await QVActionDialog.show<T>(items, present)
  if (chosen !== undefined && chosen !== present) take(chosen)
}

export async function marketNameOnTap(page: QVFuturesPageState): Promise<void> {
  const symbol = await page.family.chooseMarket(page)
  if (symbol) await changeMarket(page, symbol)
}

export const entrustTypeOnTap = (page: QVFuturesPageState) =>
  choose(page.family.entrustTypes, entrustTypeText, page.entrustType, (type) => changeEntrustType(page, type))

export const marketPriceTypeOnTap = (page: QVFuturesPageState) =>
  choose(marketPriceTypeList, marketPriceTypeText, page.marketPriceType, (type) => {
    page.marketPriceType = type
  })

export const entrustOrderTypeOnTap = (page: QVFuturesPageState) =>
  choose(page.family.filters, entrustOrderTypeText, page.entrustOrderType, (type) => {
    page.entrustOrderType = type
  })

const explanations = {
  limit: '限价委托是指用特定的价格进行买入卖出，指示程序完全按照该价格挂单。',
  plan: '计划委托是指用设定条件触发下单，指示程序达到触发价格时立刻用委托价格挂单。',
  ioc: 'IOC订单是指以委托价格立即成交可成交的部分，未成交部分立刻取消。',
  maker: '只做Maker订单是指不让委托成交，如果当前委托会成交则立刻取消委托，保证始终是Maker订单。',
  market: '市价委托提示',
} as const

export const entrustTypeInfoOnTap = (type: FuturesEntrustType) =>
  QVCommonHintDialog.show({ title: entrustTypeText(type), content: localized(explanations[type]) })

const openSheet = <T,>(name: string, build: Build<T>) => showQVEActionDialog<T>(name, build)

/** Settings are the exchange's: the page shows what it says afterwards. */
async function change(page: QVFuturesPageState, act: Promise<boolean>): Promise<boolean> {
  const isDone = await act
  if (isDone) await page.family.reload(page.market)
  return isDone
}

export async function marginModeOnTap(page: QVFuturesPageState): Promise<void> {
  if (!isLogin()) return void navigateToLoginPage()
  const { market, family } = page
  await openSheet('MarginModeDialog', async (close) => {
    const { ModeDialog } = await import('../../widgets/ModeDialog')
    return (
      <ModeDialog
        title={localized('保证金模式')}
        modes={(['isolated', 'cross'] as const).map((mode) => [mode, marginModeText(mode)])}
        initial={market.account.marginMode}
        explain={(mode) => [
          localized('保证金模式提示1'),
          localized(mode === 'cross' ? '全仓模式提示' : '逐仓模式提示'),
          localized('保证金模式提示2'),
        ]}
        send={(mode) => change(page, family.setMarginMode(market, mode as FuturesMarginMode))}
        close={close}
      />
    )
  })
}

const positionModes = {
  oneway: ['单向持仓', '单向持仓模式下，一个合约只允许持有一个方向的仓位。当存在持仓或挂单时，不允许调整仓位模式。'],
  hedge: [
    '双向持仓',
    '双向持仓模式下，一个合约可允许同时持有多空两个方向的仓位，且不同方向仓位完全独立。当存在持仓或挂单时，不允许调整仓位模式。',
  ],
} as const

export async function positionModeOnTap(page: QVFuturesPageState): Promise<void> {
  if (!isLogin()) return void navigateToLoginPage()
  const { market } = page
  await openSheet('PositionModeDialog', async (close) => {
    const { ModeDialog } = await import('../../widgets/ModeDialog')
    return (
      <ModeDialog
        title={localized('仓位模式')}
        modes={(['oneway', 'hedge'] as const).map((mode) => [mode, localized(positionModes[mode][0])])}
        initial={market.account.positionMode}
        explain={(mode) => [localized(positionModes[mode as FuturesPositionMode][1])]}
        send={(mode) =>
          change(
            page,
            FuturesSettingRemoteService.setPositionsMode(
              market.area,
              market.info.id,
              positionModeCodes[mode as FuturesPositionMode],
            ),
          )
        }
        close={close}
      />
    )
  })
}

export async function leverageOnTap(page: QVFuturesPageState): Promise<void> {
  if (!isLogin()) return void navigateToLoginPage()
  const { market, family } = page
  const leverage = await openSheet<number>('LeverageAdjustDialog', async (close) => {
    const { LeverageAdjustDialog } = await import('../../widgets/LeverageAdjustDialog')
    const { marginOpenList, exchange, info, account } = market
    return (
      <LeverageAdjustDialog
        {...{ marginOpenList, close, currency: exchange, leverage: account.leverage }}
        maxLeverage={info.maxLeverage}
      />
    )
  })
  if (leverage) await change(page, family.setLeverage(market, String(leverage)))
}

const sheets = {
  PositionStopDialog: async () => (await import('../../widgets/PositionStopDialog')).PositionStopDialog,
  PositionCloseDialog: async () => (await import('../../widgets/PositionCloseDialog')).PositionCloseDialog,
  MarginAdjustDialog: async () => (await import('../../widgets/MarginAdjustDialog')).MarginAdjustDialog,
  MarginAppendDialog: async () => (await import('../../widgets/MarginAppendDialog')).MarginAppendDialog,
}

/** Opens a sheet about a position. */
export async function positionOnTap(
  { market }: QVFuturesPageState,
  position: FuturesPositions,
  name: keyof typeof sheets,
): Promise<void> {
  if (name === 'MarginAdjustDialog' && position.marginMode === '2')
    return CommonToast.show(localized('全仓模式不能调整保证金'))
  await openSheet(name, async (close) => {
    const Sheet = await sheets[name]()
    return <Sheet {...{ market, position }} close={() => close()} />
  })
}

export async function entrustRevokeOnPress(
  page: QVFuturesPageState,
  order: { id: string; marketId: string },
  isPlan: boolean,
): Promise<void> {
  if (await page.family.cancel(page.market, order, isPlan)) await page.family.reload(page.market)
}

const ask = (content: string) =>
  QVCommonHintDialog.show<boolean>({
    content,
    actionList: [
      QVCommonHintAction.cancel(),
      QVCommonHintAction.sure(localized('确认'), { onTap: (close) => close(true) }),
    ],
    isRowAction: true,
  })

export async function cancelAllOrders(page: QVFuturesPageState): Promise<void> {
  if (!(await ask(localized('确定撤销下列所有委托？')))) return
  await page.family.cancelAll(page)
  await page.family.reload(page.market)
}

export async function closeAllPositions(page: QVFuturesPageState): Promise<void> {
  if (!isLogin()) return void navigateToLoginPage()
  const { family } = page
  const way = family.hasModes ? await chooseWay() : (await ask(localized('市价平仓提示'))) && '2'
  if (!way) return
  await family.closeAll(page.market, way)
  await family.reload(page.market)
}

const chooseWay = () =>
  showQVEDialog<string>('InstantCloseDialog', async (close) => {
    const { InstantCloseDialog } = await import('../../widgets/InstantCloseDialog')
    return <InstantCloseDialog close={close} />
  })

export const navigateToTransferPage = ({ market }: QVFuturesPageState) =>
  isLogin()
    ? QVModuleService.pushPage('qv_finance', 'usdFuturesTransfer', { currencyType: market.exchange })
    : navigateToLoginPage()

export const navigateToKLinePage = ({ market }: QVFuturesPageState) =>
  QVModuleService.pushPage('qv_transaction', 'KLinePage', {
    currency: market.currency,
    exchange: market.exchange,
    areaType: market.area.picker,
  })

/** What the user has done in this market, and in others. */
export const navigateToEntrustPage = ({ market, family }: QVFuturesPageState) =>
  QVModuleService.pushPage('qv_futures', 'FuturesHistoryPage', {
    currency: market.currency,
    exchange: market.exchange,
    type: family.hasModes ? 1 : 2,
    futuresAccountType: market.area.account,
    currencyType: market.area.path,
  })
