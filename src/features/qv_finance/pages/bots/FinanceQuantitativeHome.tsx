import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { Figure } from 'qv_common/widgets/Figure'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { QVKApp } from 'qv_kapp/QVKApp'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { FinanceRobotModel } from '../../calls/bots'
import { assets } from '../../stores/AssetsConvert'
import { headerValuation } from '../../stores/choices'
import { FinanceHeader } from '../../widgets/FinanceHeader'
import { Private } from '../../widgets/Money'
import { FinanceQuantitativeState } from './FinanceQuantitativeState'

const Triangle = images['finance_down_triangle_icon.png']

/** What the bots have made comes in DQ. */
function inMoney(income = '0.00'): string {
  const money = headerValuation().current
  if (money === 'DQ') return income
  const { getToBtc, getToUsdt } = QVExchangeRateManager
  const value = money === 'BTC' ? getToBtc(income, 'dq') : getToUsdt(income)
  return value === undefined || StringUtil.isZero(value) ? '0.00' : value
}

const Income = observer(({ label, income }: { label: string; income?: string }) => {
  const money = headerValuation().current
  return (
    <Figure label={`${label} ${money}`}>
      <span className="font-bold text-16 text-white01">
        <Private>
          {inMoney(income)} {money}
        </Private>
      </span>
    </Figure>
  )
})

const RobotRow = observer(({ robot }: { robot: FinanceRobotModel }) => {
  const digits = headerValuation().current === 'BTC' ? 8 : 4
  return (
    <article className="mx-16 border-dark04 border-b py-12 last:border-b-0">
      <header className="flex items-center gap-12 text-12 text-gray02">
        <CommonImage src={robot.image} className="size-24 rounded-full" />
        <div className="min-w-0">
          <h3 className="font-bold text-16 text-white01">
            {robot.market} {robot.strategyName}
          </h3>
          {localized('运行时长')} {QVDateUtils.convertPeriodTimeFormatString(robot.runningTime)}
        </div>
      </header>
      <div className="flex justify-between gap-12 pt-12 *:not-first:text-right">
        <Figure label={`${localized('投资额')} (${robot.currency})`}>
          {StringUtil.withDecimal(robot.investment, digits)}
        </Figure>
        <Figure label={localized('总收益')}>{StringUtil.withDecimal(robot.totalIncome, digits)}</Figure>
        <Figure label={localized('收益率')}>{StringUtil.withDecimal(robot.totalIncomeRate, 4)}%</Figure>
      </div>
    </article>
  )
})

/** The app in which bots are started and stopped. */
const openBots = () => QVModuleService.use<QVKApp>('qv_kapp')?.openKApp('40')

/** What the user's trading bots are worth, and how each one does. */
export const FinanceQuantitativeHome = page(
  () => new FinanceQuantitativeState(),
  ({ income, robots, strategyText, chooseStrategy, refresh }) => (
    <QVESmartRefresher onRefresh={refresh}>
      <FinanceHeader title={localized('总资产')} worth={assets().main?.quantitative}>
        <div className="grid grid-cols-2 gap-16 py-16">
          <Income label={localized('总收益')} income={income?.totalIncome} />
          <Income label={localized('今日收益')} income={income?.todayIncome} />
        </div>
        <CommonButton buttonSize="SMALL" className="w-full" onClick={openBots}>
          {localized('量化交易')}
        </CommonButton>
      </FinanceHeader>
      <section className="mt-8 bg-dark02 pb-16">
        <button
          type="button"
          className="flex h-44 w-full items-center gap-4 border-dark04 border-b px-16 text-14 text-white02"
          onClick={() => void chooseStrategy()}
        >
          {strategyText}
          <Triangle className="size-16 text-gray02" />
        </button>
        <LoadedView of={robots} className="py-40">
          {(list) => list.map((robot) => <RobotRow key={robot.id} robot={robot} />)}
        </LoadedView>
      </section>
    </QVESmartRefresher>
  ),
)
