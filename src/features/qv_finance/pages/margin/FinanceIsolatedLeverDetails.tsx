import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import type { QVTransaction } from 'qv_transaction/QVTransaction'
import { localized } from '../../assets/localized'
import { emptyLeverage, isPair, type Leverage, type PairSide, requestLeverFunds, sidesOf } from '../../calls/margin'
import { openBorrowRepay, openTransfer } from '../../openPages'
import { CoinTitle } from '../../widgets/CoinTitle'
import { isolatedLoans } from '../borrowRepay/loans'
import { FinanceRisk } from './FinanceRisk'

interface Props {
  coin: string
  quote: string
  /** The account as the user has just seen it. */
  account?: Leverage
}

export class FinanceIsolatedLeverDetailsState extends PageState {
  readonly account: Balance<Leverage>
  private readonly symbol: string

  constructor({ coin, quote, account }: Props) {
    super()
    this.account = new Balance(async () => {
      const accounts = await requestLeverFunds()
      // A pair has no account before something has come to it.
      return accounts && (accounts.find((one) => isPair(one, coin, quote)) ?? emptyLeverage(coin, quote))
    }, account)
    this.symbol = spotSymbol(coin, quote)
  }

  override initState(): void {
    follow(this, () => [this.account])
    this.whileVisible(
      () => [this.unwindPrice],
      (price) => (price === '0' ? undefined : spotPrices().follow({ symbols: [this.symbol] })),
    )
  }

  /** "0" without a debt that could become too great. */
  get unwindPrice(): string {
    const { unwindPrice = '0' } = this.account.value ?? {}
    return StringUtil.greaterThanDecStr(unwindPrice, '0') ? unwindPrice : '0'
  }

  /** How far the price is from there, in either direction. */
  get distance(): string {
    const { last } = spotPrices().of(this.symbol)
    if (this.unwindPrice === '0' || !StringUtil.isNum(last)) return '--'
    return StringUtil.subtractDecStr(this.unwindPrice, last).replace('-', '')
  }
}

const Side = observer(({ side }: { side: PairSide }) => {
  const { coin, total, available, borrowed, interest, netCny, netUsd, netBtc } = side
  const inYuan = QVTransactionConfig.shareInstance.legalType === 'cny'
  return (
    <section className="flex flex-col gap-12 pt-24">
      <CoinTitle coin={coin} />
      <LabelRow label={localized('总资产')}>{`${total} ${coin}`}</LabelRow>
      <LabelRow label={localized('可用')}>{available}</LabelRow>
      <LabelRow label={localized('已借')}>{borrowed}</LabelRow>
      <LabelRow label={localized('利息')}>{interest}</LabelRow>
      <LabelRow label={localized('估值')}>{inYuan ? `￥ ${netCny}` : `$ ${netUsd}`}</LabelRow>
      <LabelRow label={`${localized('估值')} (BTC)`}>{netBtc}</LabelRow>
    </section>
  )
})

const Figures = observer(({ page, account }: { page: FinanceIsolatedLeverDetailsState; account: Leverage }) => (
  <div className="flex flex-col gap-12 pb-16 text-14">
    <LabelRow label={localized('风险率')}>
      <FinanceRisk status={String(account.status)} rate={account.repayLeverShow} />
    </LabelRow>
    <LabelRow label={localized('强平参考价')}>{page.unwindPrice}</LabelRow>
    <LabelRow label={localized('距离强平参考价')}>{page.distance}</LabelRow>
    {sidesOf(account).map((side) => (
      <Side key={side.coin} side={side} />
    ))}
  </div>
))

/** The isolated margin account of a pair. */
export const FinanceIsolatedLeverDetails = page(
  (props: Props) => new FinanceIsolatedLeverDetailsState(props),
  (page, { coin, quote }) => (
    <CommonPage
      title={localized('逐仓资产')}
      footer={
        <>
          <CommonButton
            onClick={() =>
              void openTransfer({
                type: 'isolatedLeverAccount',
                currencyType: 'USDT',
                cShowName: coin,
                fShowName: quote,
              })
            }
          >
            {localized('划转')}
          </CommonButton>
          <CommonButton
            look="gray"
            onClick={() => void openBorrowRepay({ account: isolatedLoans(coin, quote), type: 'borrow' })}
          >
            {localized('借款/还款')}
          </CommonButton>
          <CommonButton
            look="gray"
            onClick={() =>
              void QVModuleService.pages<QVTransaction>('qv_transaction')?.TradePage({
                type: '1',
                currency: coin,
                exchange: quote,
              })
            }
          >
            {localized('交易')}
          </CommonButton>
        </>
      }
    >
      <LoadedView of={page.account}>{(account) => <Figures page={page} account={account} />}</LoadedView>
    </CommonPage>
  ),
)
