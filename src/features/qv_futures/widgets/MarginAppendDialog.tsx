import { page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField } from 'qv_common/widgets/AmountField'
import { AmountInput } from 'qv_common/widgets/AmountInput'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { FuturesPositionsRemoteService } from '../common/FuturesPositionsRemoteService'
import { localized } from '../common/localized'
import { FuturesSheet } from './FuturesSheet'
import { PositionHead, PositionSheetState } from './PositionSheet'
import { shownAmount } from './positionSums'

export class MarginAppendState extends PositionSheetState {
  showExplain = false
  readonly amount = new AmountInput(() => ({ decimals: this.priceDecimal }))

  async setAutoAppendMargin(value = this.amount.text): Promise<void> {
    const { market, position } = this
    if (!value) return CommonToast.show(localized('请输入增加额度'))
    if (await this.send(() => FuturesPositionsRemoteService.updateAppendUSDValue(market.area, position.id, value)))
      this.close()
  }
}

/** Lets the exchange add margin before it would close the position, up to a quota. */
export const MarginAppendDialog = page(
  (props: ConstructorParameters<typeof MarginAppendState>[0]) => new MarginAppendState(props),
  (page) => {
    const { position, market, amount, exchange, priceDecimal, close } = page
    const isOn = FuturesPositions.isAppend(position)
    return (
      <FuturesSheet
        title={localized('自动增加保证金')}
        cancelText={isOn ? localized('中止') : undefined}
        onCancel={isOn ? () => void page.setAutoAppendMargin('0') : close}
        confirmText={localized(isOn ? '增加' : '开启')}
        onConfirm={() => void page.setAutoAppendMargin()}
      >
        <PositionHead
          page={page}
          figures={[
            [`${localized('总额度')}(${exchange})`, StringUtil.withDecimal(position.originAppendAmount, priceDecimal)],
            [localized('增加次数'), position.marginAppendCount],
            [`${localized('剩余额度')}(${exchange})`, position.appendAmount || '--'],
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
      </FuturesSheet>
    )
  },
)
