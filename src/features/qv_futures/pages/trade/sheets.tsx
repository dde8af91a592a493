import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { sameUser } from 'qv_common/model/currentUser'
import { type Build, showQVEActionDialog, showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { localized } from '../../assets/localized'
import { FuturesSettingRemoteService } from '../../calls/FuturesSettingRemoteService'
import {
  type FuturesMarginMode,
  type FuturesPositionMode,
  marginModeText,
  positionModeCodes,
} from '../../model/constant'
import { isOfMarket } from './positionFigures'
import type { QVFuturesAccount, QVFuturesMarket } from './QVFuturesMarket'
import type { QVFuturesPageState } from './QVFuturesPageState'

// Opens the sheets that change how the user trades, and those about his positions. They are for signed-in users.

/** What is opened is about the market that was shown at the tap. It does not come over another one. */
function stillShown(page: QVFuturesPageState) {
  const { market } = page
  return { isWanted: () => page.market === market }
}
const openSheet = <T,>(page: QVFuturesPageState, name: string, build: Build<T>) =>
  showQVEActionDialog<T>(name, build, stillShown(page))

type Settings = Partial<Pick<QVFuturesAccount, 'leverage' | 'marginMode' | 'positionMode'>>

/** What the exchange has accepted is shown at once. Then it is asked, also where its answer was lost. */
async function change(market: QVFuturesMarket, act: Promise<boolean>, settings: Settings): Promise<boolean> {
  const { account } = market
  const isDone = await act
  account.settings.change()
  if (isDone) Object.assign(account, settings)
  void market.renew()
  return isDone
}

export const marginModeOnTap = signedIn(async (page: QVFuturesPageState): Promise<void> => {
  const { market, family } = page
  await openSheet(page, 'MarginModeDialog', async (close) => {
    const { ModeDialog } = await import('./ModeDialog')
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
        send={(mode) =>
          change(market, family.setMarginMode(market, mode as FuturesMarginMode), {
            marginMode: mode as FuturesMarginMode,
          })
        }
        close={close}
      />
    )
  })
})

const positionModes = {
  oneway: ['单向持仓', '单向持仓模式下，一个合约只允许持有一个方向的仓位。当存在持仓或挂单时，不允许调整仓位模式。'],
  hedge: [
    '双向持仓',
    '双向持仓模式下，一个合约可允许同时持有多空两个方向的仓位，且不同方向仓位完全独立。当存在持仓或挂单时，不允许调整仓位模式。',
  ],
} as const

export const positionModeOnTap = signedIn(async (page: QVFuturesPageState): Promise<void> => {
  const { market } = page
  await openSheet(page, 'PositionModeDialog', async (close) => {
    const { ModeDialog } = await import('./ModeDialog')
    return (
      <ModeDialog
        title={localized('仓位模式')}
        modes={(['oneway', 'hedge'] as const).map((mode) => [mode, localized(positionModes[mode][0])])}
        initial={market.account.positionMode}
        explain={(mode) => [localized(positionModes[mode as FuturesPositionMode][1])]}
        send={(mode) =>
          change(
            market,
            FuturesSettingRemoteService.setPositionsMode(
              market.area,
              market.info.id,
              positionModeCodes[mode as FuturesPositionMode],
            ),
            { positionMode: mode as FuturesPositionMode },
          )
        }
        close={close}
      />
    )
  })
})

export const leverageOnTap = signedIn(async (page: QVFuturesPageState): Promise<void> => {
  const { market, family } = page
  const leverage = await openSheet<number>(page, 'LeverageAdjustDialog', async (close) => {
    const [{ LeverageAdjustDialog }, maxLeverage] = await Promise.all([
      import('./LeverageAdjustDialog'),
      family.maxLeverage(market),
    ])
    const { marginOpenList, exchange, account } = market
    return (
      <LeverageAdjustDialog
        marginOpenList={marginOpenList}
        currency={exchange}
        leverage={account.leverage}
        maxLeverage={maxLeverage}
        hasPosition={() => !!account.positions.rows?.some((position) => isOfMarket(market, position))}
        close={close}
      />
    )
  })
  if (leverage) await change(market, family.setLeverage(market, String(leverage)), { leverage })
})

const sheets = {
  PositionStopDialog: async () => (await import('../positions/PositionStopDialog')).PositionStopDialog,
  PositionCloseDialog: async () => (await import('../positions/PositionCloseDialog')).PositionCloseDialog,
  MarginAdjustDialog: async () => (await import('../positions/MarginAdjustDialog')).MarginAdjustDialog,
  MarginAppendDialog: async () => (await import('../positions/MarginAppendDialog')).MarginAppendDialog,
}

/** Opens a sheet about a position. */
export async function positionOnTap(
  page: QVFuturesPageState,
  position: FuturesPositions,
  name: keyof typeof sheets,
): Promise<void> {
  if (name === 'MarginAdjustDialog' && position.marginMode === '2')
    return CommonToast.show(localized('全仓模式不能调整保证金'))
  const { market } = page
  await openSheet(page, `${name} ${position.id}`, async (close) => {
    const Sheet = await sheets[name]()
    return <Sheet market={market} position={position} close={() => close()} />
  })
}

export const closeAllPositions = signedIn(async (page: QVFuturesPageState): Promise<void> => {
  const { family, market } = page
  const isTheirs = sameUser()
  const chosen = family.isPerpetual ? await chooseWay(page) : await confirmModes(market.account)
  // Another user may be there after the question.
  if (!chosen || !isTheirs()) return
  // All at once: none waits for the answer to another one, nor goes out when another user has come.
  const answers = await Promise.all([chosen].flat().map((way) => family.closeAll(market, way)))
  if (answers.flat().includes(undefined)) market.account.forget()
  await market.renew()
})

/** Ends with the margin modes of the positions that are listed: the second contract closes those of each apart. */
async function confirmModes({ positions }: QVFuturesAccount): Promise<readonly string[] | undefined> {
  const modes = [...new Set(positions.rows?.map(({ mode }) => mode))]
  const [mode] = modes
  const about =
    modes.length > 1 ? 'close_positions_of_both_modes' : mode === 'isolated' ? '全部逐仓平仓提示' : '全部全仓平仓提示'
  const isSure = await QVCommonHintDialog.ask({ content: localized(about), bgImage: contractBackground() })
  return isSure ? modes : undefined
}

const chooseWay = (page: QVFuturesPageState) =>
  showQVEDialog<string>(
    'InstantCloseDialog',
    async (close) => {
      const { InstantCloseDialog } = await import('../positions/InstantCloseDialog')
      return <InstantCloseDialog close={close} />
    },
    stillShown(page),
  )
