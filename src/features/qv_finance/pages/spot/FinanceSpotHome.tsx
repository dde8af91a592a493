import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Loaded } from 'qv_common/utils/Loaded'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { TextController } from 'qv_common/widgets/TextController'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { CoinBalance, lacksCoins, requestSpotCurrencyList } from '../../calls/CoinBalance'
import { openSmallAssets, openSpotDetails, openSpotRecords } from '../../openPages'
import { assets } from '../../stores/AssetsConvert'
import { hidesSmallAssets } from '../../stores/choices'
import { followAssets } from '../../stores/followAssets'
import { CheckedText } from '../../widgets/CheckedText'
import { CoinRow } from '../../widgets/CoinRow'
import { FinanceHeader, FinanceOptions, RecordsButton } from '../../widgets/FinanceHeader'
import { FiatEstimate, Private } from '../../widgets/Money'

const Arrow = images['finance_right_arrow_big_icon.png']

export class FinanceSpotHomeState extends PageState {
  readonly search = new TextController()
  /** Only the user's own coins are there. */
  isPart = false
  readonly coins = new Loaded<readonly CoinBalance[]>(async () => {
    const coins = await requestSpotCurrencyList()
    this.isPart = lacksCoins()
    return coins
  })

  override initState(): void {
    followAssets(this)
    follow(this, () => [this.coins])
  }

  readonly refresh = async (): Promise<boolean> => {
    const [hasCome] = await Promise.all([this.coins.load(), assets().refresh()])
    return hasCome && !this.isPart
  }

  get rows(): readonly CoinBalance[] | undefined {
    const wanted = this.search.text.trim().toUpperCase()
    return this.coins.value?.filter(
      ({ currencyType, auditFundsType, coinInRmb }) =>
        !auditFundsType &&
        currencyType.toUpperCase().includes(wanted) &&
        (!hidesSmallAssets().current || Number(coinInRmb) > 0),
    )
  }
}

const SpotRow = observer(({ coin }: { coin: CoinBalance }) => {
  const total = CoinBalance.totalAssetStr(coin)
  const { currencyType, coinInUsdt: USDT, coinInDQ: DQ, coinInBtc: BTC } = coin
  return (
    <CoinRow
      coin={currencyType}
      value={<Private>{total}</Private>}
      note={Number(total) > 0 && <FiatEstimate worth={{ USDT, DQ, BTC }} />}
      onTap={() => void openSpotDetails({ coin })}
    />
  )
})

/** The coins of the spot account, and those that it may hold. */
export const FinanceSpotHome = page(
  () => new FinanceSpotHomeState(),
  ({ search, rows, coins, isPart, refresh }) => (
    <QVESmartRefresher onRefresh={refresh}>
      <FinanceHeader
        title={localized('总资产')}
        worth={assets().main?.spot}
        right={
          <RecordsButton name={localized('现货记录')} onTap={() => void openSpotRecords({ type: 'transaction' })} />
        }
      >
        <FinanceOptions />
      </FinanceHeader>
      <section className="mt-8 bg-dark02 pt-12 pb-16">
        <button
          type="button"
          className="mx-16 flex min-h-44 w-[calc(100%-32px)] items-center justify-between rounded-4 bg-dark03 px-12 text-14 text-main"
          onClick={() => void openSmallAssets()}
        >
          {localized('小额资产兑换QV')}
          <Arrow className="size-16 text-gray02" />
        </button>
        <header className="flex items-center justify-between gap-12 px-16 py-4">
          <CheckedText choice={hidesSmallAssets()}>{localized('隐藏小额资产')}</CheckedText>
          <CommonSearchTextField controller={search} placeholder={localized('搜索币种')} className="w-160" />
        </header>
        {rows?.length ? (
          <WindowedRows data={rows}>{(coin) => <SpotRow key={coin.currencyType} coin={coin} />}</WindowedRows>
        ) : rows ? (
          !isPart && <CommonStatusView status="noData" />
        ) : (
          !coins.failed && <LoadingView />
        )}
        {(rows ? isPart : coins.failed) && <CommonStatusView status="networkError" onRetry={refresh} />}
      </section>
    </QVESmartRefresher>
  ),
)
