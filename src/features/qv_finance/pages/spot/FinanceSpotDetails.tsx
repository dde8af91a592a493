import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { Figure } from 'qv_common/widgets/Figure'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVOTC } from 'qv_otc/QVOTC'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { openMoving } from '../../actions/openMoving'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { CoinBalance, requestAgain } from '../../calls/CoinBalance'
import { openConvert } from '../../openPages'
import { CoinMarkets } from '../../widgets/CoinMarkets'

const Arrow = images['finance_right_arrow_big_icon.png']

/** Begins with the coin as it was in the list. */
export class CoinAmountsState extends PageState {
  readonly coin: Balance<CoinBalance>

  constructor(coin: CoinBalance) {
    super()
    this.coin = new Balance(() => requestAgain(coin), coin)
  }

  override initState(): void {
    follow(this, () => [this.coin])
  }
}

/** This page shows amounts even while the finance tab hides them. */
const Amounts = page(
  ({ coin }: { coin: CoinBalance }) => new CoinAmountsState(coin),
  ({ coin: { value: coin } }) => (
    <section className="grid grid-cols-2 gap-x-16 gap-y-20 py-8">
      <p className="col-span-2 text-14 text-gray02">
        {localized('总资产')}
        <span className="block break-words pt-4 font-bold text-28 text-white01">
          {coin ? CoinBalance.totalAssetStr(coin) : '--'}
        </span>
      </p>
      <Figure label={localized('可用资产')}>{coin ? CoinBalance.availableStr(coin) : '--'}</Figure>
      <Figure label={localized('冻结')}>{coin ? StringUtil.convertAsOrigin(coin.frozen) : '--'}</Figure>
      <Figure label={`${localized('估值')} (BTC)`}>{coin?.coinInBtc ?? '--'}</Figure>
      <Figure label={localized('估值')}>
        {coin ? fiatPrice({ lastRmb: coin.coinInDQ, lastDollar: coin.coinInUsdt }) : '--'}
      </Figure>
    </section>
  ),
)

/** The coin stands with its logo in the bar. */
const barOf = (coin: string, title = coin) => ({
  useLargeTitle: false,
  centerTitle: true,
  titleView: (
    <h1 className="flex items-center gap-8 font-bold text-18">
      <CommonIconCoin currencyType={coin} className="size-20" />
      {title}
    </h1>
  ),
})

/** A coin of the spot account, and what can be done with it. */
export const FinanceSpotDetails = observer(({ coin }: { coin: CoinBalance }) => {
  const { currencyType, auditFundsType } = coin
  if (auditFundsType) {
    const name = currencyType.slice(0, -1)
    return (
      <CommonPage
        {...barOf(name, `${name} (${localized('待审计')})`)}
        footer={
          <CommonButton look="gray" className="h-48 w-full" onClick={() => void openConvert()}>
            {localized('闪兑')}
          </CommonButton>
        }
      >
        <Amounts coin={coin} />
      </CommonPage>
    )
  }
  return (
    <CommonPage
      {...barOf(currencyType)}
      footer={
        <>
          <CommonButton
            look="gray"
            className="h-48 w-auto flex-1"
            onClick={() => void openMoving('withdrawal', currencyType)}
          >
            {localized('提现')}
          </CommonButton>
          <CommonButton className="h-48 w-auto flex-1" onClick={() => void openMoving('topUp', currencyType)}>
            {localized('充值')}
          </CommonButton>
        </>
      }
    >
      <Amounts coin={coin} />
      <button
        type="button"
        className="mt-16 flex h-50 w-full items-center gap-8 rounded-4 bg-dark03 px-16 text-14 text-white02"
        onClick={() => QVModuleService.pages<QVOTC>('qv_otc')?.OTCHomePage()}
      >
        <span className="flex-1 text-left">{localized('快捷买币')}</span>
        <span className="text-main">0% FEE</span>
        <Arrow className="size-16 text-gray02" />
      </button>
      <div className="-mx-16">
        <CoinMarkets coin={currencyType} type="0" />
      </div>
    </CommonPage>
  )
})
