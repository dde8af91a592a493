import { page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField } from 'qv_common/widgets/AmountField'
import { AmountInput } from 'qv_common/widgets/AmountInput'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { localized } from '../../assets/localized'
import { FuturesPositionsRemoteService } from '../../calls/FuturesPositionsRemoteService'
import { shownAmount } from '../../model/positionSums'
import { PositionHead, PositionSheet } from './PositionSheet'
import { type PositionSheetProps, PositionSheetState } from './PositionSheetState'
import { showUnknownChange } from './showUnknownChange'

export class MarginAppendState extends PositionSheetState {
  showExplain = false
  readonly amount = new AmountInput(() => ({ decimals: this.priceDecimal }))
  /** As it was when the sheet opened: a button must not change its meaning under a finger. */
  readonly isOn = FuturesPositions.isAppend(this.position)
  override showUnknownOutcome = showUnknownChange

  async onConfirm(): Promise<void> {
    const { text } = this.amount
    // A zero would end it.
    if (StringUtil.isZero(text)) return CommonToast.show(localized('请输入增加额度'))
    await this.setAutoAppendMargin(text)
  }
  readonly stop = (): Promise<void> => this.setAutoAppendMargin('0')

  private setAutoAppendMargin(quota: string): Promise<void> {
    const { market, position } = this
    return this.submit(() =>
      this.accepted(FuturesPositionsRemoteService.updateAppendUSDValue(market.area, position.id, quota)),
    )
  }
}

/** Lets the exchange add margin before it would close the position, up to a quota. */
export const MarginAppendDialog = page(
  (props: PositionSheetProps) => new MarginAppendState(props),
  (page) => {
    const { position, market, amount, exchange, priceDecimal } = page
    const isOn = page.isOn && !page.isGone
    return (
      <PositionSheet
        page={page}
        title={localized('自动增加保证金')}
        {...(isOn && { cancelText: localized('中止'), onCancel: page.stop })}
        confirmText={localized(isOn ? '增加' : '开启')}
      >
        <PositionHead
          page={page}
          figures={[
            [
              `${localized('总额度')}(${exchange})`,
              page.ifKnown(StringUtil.withDecimal(position.originAppendAmount, priceDecimal ?? 2)),
            ],
            [localized('增加次数'), page.ifKnown(position.marginAppendCount)],
            [`${localized('剩余额度')}(${exchange})`, page.ifKnown(position.appendAmount || '--')],
          ]}
        />
        <AmountField
          title={localized('增加额度')}
          controller={amount.controller}
          decimals={priceDecimal}
          unit={exchange}
          onChange={amount.write}
        />
        <p className="flex items-baseline justify-between gap-12 text-12 text-gray02">
          <span>
            {localized('可用')} {shownAmount(market.account.exchangeAvailable, priceDecimal, exchange)}
          </span>
          <button
            type="button"
            aria-expanded={page.showExplain}
            className="relative text-right underline decoration-dashed underline-offset-2 after:absolute after:-inset-12"
            onClick={() => {
              page.showExplain = !page.showExplain
            }}
          >
            {localized('什么是自动增加保证金？')}
          </button>
        </p>
        {page.showExplain && (
          <div className="flex flex-col gap-6 text-12 text-gray02">
            <p>
              *{localized('开启自动增加保证金，触发强平时将自动使用账户中可用资金来增加保证金直到仓位不被执行强平。')}
            </p>
            <p>
              *
              {localized(
                '累计自动增加保证金金额不超过累计设置的额度值；成功增加保证金会消耗额度，可在开启后追加额度，当额度、余额不足或最后一次增加金额后仍然不足以避免强平时，将不执行自动增加保证金。',
              )}
            </p>
          </div>
        )}
      </PositionSheet>
    )
  },
)
