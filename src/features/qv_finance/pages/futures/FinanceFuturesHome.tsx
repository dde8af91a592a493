import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { Figure } from 'qv_common/widgets/Figure'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../../assets/localized'
import { type Worth, written } from '../../model/Worth'
import { assets } from '../../stores/AssetsConvert'
import { headerValuation } from '../../stores/choices'
import { followAssets } from '../../stores/followAssets'
import { futuresAccount } from '../../stores/tabs'
import { FinanceHeader, FinanceOptions, RecordsButton } from '../../widgets/FinanceHeader'
import { FiatEstimate, Private } from '../../widgets/Money'
import { FuturesContent } from './FuturesContent'
import { AssetRow, PositionRow } from './FuturesRows'

class FuturesHomeState extends PageState {
  readonly contents = { usd: new FuturesContent('usd'), diff: new FuturesContent('diff') }

  get shown(): FuturesContent {
    return this.contents[futuresAccount().category]
  }

  override initState(): void {
    followAssets(this)
    this.whileVisible(
      () => [this.shown, moneyMoves.count],
      () => every(5000, this.load),
    )
  }

  readonly load = async (): Promise<boolean> => {
    const answers = await Promise.all([this.shown.load(), assets().requestContracts()])
    return answers.every(Boolean)
  }

  readonly refresh = async (): Promise<boolean> => {
    const answers = await Promise.all([this.shown.load(), assets().refresh()])
    return answers.every(Boolean)
  }
}

function openRecords({ category }: FuturesContent): void {
  const [type, tabIndex] = category === 'usd' ? [1, 5] : [2, 2]
  const market = { futuresAccountType: '1', currency: 'ETH', exchange: 'USDT', currencyType: 'usdt' }
  void QVModuleService.pages<QvFutures>('qv_futures')?.FuturesHistoryPage({ type, tabIndex, ...market })
}

const names = { usd: '永续合约', diff: '差价合约' } as const

const Categories = observer(({ page }: { page: FuturesHomeState }) => (
  <div className="flex items-center gap-8 pt-16">
    {Object.values(page.contents).map((content) => (
      <button
        key={content.category}
        type="button"
        aria-pressed={content === page.shown}
        className="min-h-36 rounded-4 px-12 text-14 text-gray02 aria-pressed:bg-dark05 aria-pressed:text-white01"
        onClick={() => {
          futuresAccount().category = content.category
        }}
      >
        {localized(names[content.category])}
      </button>
    ))}
    <span className="ml-auto">
      <RecordsButton name={localized('合约记录')} onTap={() => openRecords(page.shown)} />
    </span>
  </div>
))

const Total = observer(({ worth }: { worth?: Worth }) => {
  const money = headerValuation().current
  return (
    <>
      <span className="block font-bold text-16 text-white01">
        <Private>
          {written(worth, money)} {money}
        </Private>
      </span>
      <span className="text-12 text-gray02">
        <FiatEstimate worth={worth} />
      </span>
    </>
  )
})

const Rows = observer(({ content }: { content: FuturesContent }) => {
  const { category, tabs, positions, assets: rows, marks, failed, load } = content
  const hasPositions = category === 'usd'
  const showsPositions = hasPositions && tabs.index === 0
  const shown = showsPositions ? positions : rows
  return (
    <section className="mt-8 bg-dark02 pb-16">
      <QVCommonTabBar
        tabs={tabs}
        data={[...(hasPositions ? [localized('持有仓位')] : []), localized('资产')]}
        className="border-dark04 border-b"
      />
      <CommonStateView data={shown} failed={failed} onRetry={load} className="py-40">
        {() =>
          showsPositions
            ? positions?.map((one) => <PositionRow key={one.id} position={one} mark={marks[one.marketName]} />)
            : rows?.map((one) => (
                <AssetRow key={one.currencyName} asset={one} profit={content.profitIn(one.currencyName)} />
              ))
        }
      </CommonStateView>
    </section>
  )
})

/** The contract accounts: what they are worth, the open positions and the coins. */
export const FinanceFuturesHome = page(
  () => new FuturesHomeState(),
  (page) => {
    const { usdFutures, diffFutures, futuresNet } = assets()
    const isUsd = page.shown.category === 'usd'
    return (
      <QVESmartRefresher onRefresh={page.refresh}>
        <FinanceHeader
          title={localized('净资产')}
          worth={isUsd ? futuresNet : diffFutures}
          figure={page.shown.category}
        >
          <FinanceOptions />
          <Categories page={page} />
          <div className="mt-8 grid grid-cols-2 gap-16 border-dark04 border-t pt-12">
            <Figure label={localized('合约账户资产')} explanation={localized('合约账户资产=每个币的账户余额总和')}>
              <Total worth={isUsd ? usdFutures?.balance : diffFutures} />
            </Figure>
            <Figure
              label={localized('全部未实现盈亏')}
              explanation={localized('全部未实现盈亏=每个仓位的未实现盈亏总和')}
            >
              <Total worth={page.shown.profit} />
            </Figure>
          </div>
        </FinanceHeader>
        <Rows key={page.shown.category} content={page.shown} />
      </QVESmartRefresher>
    )
  },
)
