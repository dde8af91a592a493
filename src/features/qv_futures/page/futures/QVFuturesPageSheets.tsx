import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { type Build, showQVEActionDialog, showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import {
  type FuturesMarginMode,
  type FuturesPositionMode,
  marginModeText,
  positionModeCodes,
} from '../../common/constant'
import { FuturesSettingRemoteService } from '../../common/FuturesSettingRemoteService'
import { localized } from '../../common/localized'
import { ask } from './QVFuturesPageAction'
import type { QVFuturesPageState } from './QVFuturesPageState'

// Opens the sheets that change how the user trades, and those about his positions. They are for signed-in users.

/** Leads others to the log-in page. */
function isSignedIn(): boolean {
  const { isLogin } = QVUserInfoManager.sharedInstance
  if (!isLogin) void QVModuleService.pushPage('qv_login', 'LoginPage')
  return isLogin
}

const openSheet = <T,>(name: string, build: Build<T>) => showQVEActionDialog<T>(name, build)

/** Settings are the exchange's: the page shows what it says afterwards, even if its answer was lost. */
async function change({ family, market }: QVFuturesPageState, act: Promise<boolean>): Promise<boolean> {
  const isDone = await act
  await family.reload(market)
  return isDone
}

export async function marginModeOnTap(page: QVFuturesPageState): Promise<void> {
  if (!isSignedIn()) return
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
  if (!isSignedIn()) return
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
  if (!isSignedIn()) return
  const { market, family } = page
  const leverage = await openSheet<number>('LeverageAdjustDialog', async (close) => {
    const [{ LeverageAdjustDialog }, maxLeverage] = await Promise.all([
      import('../../widgets/LeverageAdjustDialog'),
      family.maxLeverage(market),
    ])
    const { marginOpenList, exchange, account } = market
    return (
      <LeverageAdjustDialog
        marginOpenList={marginOpenList}
        currency={exchange}
        leverage={account.leverage}
        maxLeverage={maxLeverage}
        close={close}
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
    return <Sheet market={market} position={position} close={() => close()} />
  })
}

export async function closeAllPositions(page: QVFuturesPageState): Promise<void> {
  if (!isSignedIn()) return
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
