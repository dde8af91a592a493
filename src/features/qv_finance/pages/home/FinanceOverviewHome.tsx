import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { type Worth, written } from '../../model/Worth'
import { openFinanceRecords } from '../../openPages'
import { assets } from '../../stores/AssetsConvert'
import { type FinanceHeaderValuationType, headerValuation, hidesEmptyAccounts } from '../../stores/choices'
import { followAssets } from '../../stores/followAssets'
import { type FuturesCategory, futuresAccount, showFinanceTab } from '../../stores/tabs'
import { CheckedText } from '../../widgets/CheckedText'
import { FinanceHeader, FinanceOptions, RecordsButton } from '../../widgets/FinanceHeader'
import { FiatEstimate, Private } from '../../widgets/Money'

const Triangle = images['finance_down_triangle_icon.png']

class FinanceOverviewHomeState extends PageState {
  override initState(): void {
    followAssets(this)
  }

  /** The accounts that the user may have, and what is in them. */
  get accounts() {
    const { main, futuresNet, diffFutures } = assets()
    return [
      { title: '现货', icon: 'spot_icon.png', worth: main?.spot },
      { title: '永续合约', icon: 'contract_icon.png', worth: futuresNet, category: 'usd' },
      { title: '差价合约', icon: 'contract_icon.png', worth: diffFutures, category: 'diff' },
    ] as const
  }

  get shownAccounts() {
    return this.accounts.filter(
      ({ worth }) => !hidesEmptyAccounts().current || !worth || !StringUtil.isZero(worth.USDT),
    )
  }
}

async function chooseMoney(): Promise<void> {
  const moneys: FinanceHeaderValuationType[] = ['USDT', 'BTC']
  const items = moneys.map((money) => ({ identify: money, text: money }))
  const money = await QVActionDialog.show(items, headerValuation().current)
  if (money) headerValuation().choose(money)
}

const MoneyPicker = observer(() => (
  <button
    type="button"
    aria-label={localized('计价单位')}
    className="flex h-32 items-center gap-4 rounded-4 bg-dark04 px-8"
    onClick={() => void chooseMoney()}
  >
    <CommonIconCoin currencyType={headerValuation().current} className="size-20" />
    <Triangle className="size-16" />
  </button>
))

interface RowProps {
  title: '现货' | '永续合约' | '差价合约'
  icon: 'spot_icon.png' | 'contract_icon.png'
  worth?: Worth
  /** Of the contracts, if it is an account of theirs. */
  category?: FuturesCategory
}

function openAccount(category?: FuturesCategory): void {
  if (category) futuresAccount().category = category
  showFinanceTab(category ? 'futures' : 'spot')
}

const AccountRow = observer(({ title, icon, worth, category }: RowProps) => {
  const Icon = images[icon]
  const money = headerValuation().current
  return (
    <button
      type="button"
      className="flex min-h-60 w-full items-center gap-12 py-8 text-left active:opacity-60"
      onClick={() => openAccount(category)}
    >
      <Icon className="size-24 shrink-0 stroke-[1.5] text-gray02" />
      <span className="min-w-0 flex-1 text-16 text-white02">{localized(title)}</span>
      <span className="text-right text-12 text-gray02">
        <span className="block text-16 text-white01">
          <Private>
            {written(worth, money)} {money}
          </Private>
        </span>
        {worth && !StringUtil.isZero(worth.USDT) && <FiatEstimate worth={worth} />}
      </span>
    </button>
  )
})

/** What the user has in all accounts, and in each. */
export const FinanceOverviewHome = page(
  () => new FinanceOverviewHomeState(),
  ({ shownAccounts }) => (
    <QVESmartRefresher onRefresh={() => assets().refresh()}>
      <FinanceHeader
        title={localized('总资产')}
        worth={assets().total}
        figure="total"
        right={
          <span className="flex items-center">
            <MoneyPicker />
            <RecordsButton name={localized('财务记录')} onTap={() => void openFinanceRecords()} />
          </span>
        }
      >
        <FinanceOptions />
      </FinanceHeader>
      <section className="mt-8 bg-dark02 px-16 pb-16">
        <header className="flex min-h-44 items-center justify-between gap-12">
          <h2 className="font-medium text-16 text-white01">{localized('投资组合')}</h2>
          <CheckedText choice={hidesEmptyAccounts()}>{localized('隐藏0资产账户')}</CheckedText>
        </header>
        {shownAccounts.map((account) => (
          <AccountRow key={account.title} {...account} />
        ))}
      </section>
    </QVESmartRefresher>
  ),
)
