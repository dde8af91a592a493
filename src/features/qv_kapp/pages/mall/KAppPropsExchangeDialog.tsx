import { PageState, page } from 'platform/PageState'
import { showQVEActionDialogUntilAnimateFinish } from 'qv_common/navigator/QVNavigator'
import { moveMoney } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField } from 'qv_common/widgets/AmountField'
import { AmountInput } from 'qv_common/widgets/AmountInput'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSheet } from 'qv_common/widgets/CommonSheet'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../../assets/localized'
import type { KAppAppGoodModel } from '../../model/KAppAppGoodModel'

export type ExchangeType = 'Buy' | 'Sell'

interface Props {
  type: ExchangeType
  good: KAppAppGoodModel
  /** Loads what is sold anew. */
  reload: () => Promise<void>
  close: () => void
}

export class PropsExchangeState extends PageState {
  /** What the user can pay with. */
  readonly balance = new Balance(async () => {
    const { unitName } = this.props.good
    const balances = await QVModuleService.use<QVFinance>('qv_finance')?.getSpotCurrencyInfo([unitName])
    return balances?.[unitName]?.available
  })
  readonly amount = new AmountInput(() => ({ most: this.most, decimals: 0 }))
  readonly attempt = new Attempt()
  readonly price: string

  constructor(private readonly props: Props) {
    super()
    this.price = StringUtil.doubleText(props.good.price)
  }

  override initState(): void {
    if (this.props.type === 'Buy') follow(this, () => [this.balance])
  }

  /** How many can be sold or paid for, if that is known. */
  get most(): string | undefined {
    const { type, good } = this.props
    if (type === 'Sell') return StringUtil.cutTo(StringUtil.doubleText(good.available), 0)
    const { value } = this.balance
    return value && !StringUtil.isZero(this.price)
      ? StringUtil.cutTo(StringUtil.divideDecStr(value, this.price), 0)
      : undefined
  }

  get sum(): string {
    return StringUtil.multiplyDecStr(this.price, this.amount.text)
  }

  get canSubmit(): boolean {
    const { text } = this.amount
    if (this.attempt.isRunning || !StringUtil.isNum(text) || StringUtil.isZero(text)) return false
    return this.most === undefined || !StringUtil.greaterThanDecStr(text, this.most)
  }

  readonly submit = () =>
    this.attempt.run(async () => {
      const { type, good, reload, close } = this.props
      const { appId, goodsId } = good
      await moveMoney('vip', 'kappGoodsExchange', {
        appId: String(appId),
        goodsId: String(goodsId),
        type: type === 'Buy' ? '1' : '2',
        amount: this.amount.text,
        // The one that the user has seen: at another one nothing is exchanged.
        price: this.price,
      })
      // Whatever became of it, the prices and what the user has may be others now, also for the next tap.
      await reload()
      close()
    })
}

const texts = {
  Buy: { title: 'app_props_exchange_buy', limit: '可用', confirm: '确认购买' },
  Sell: { title: 'app_props_exchange_sell', limit: '可出售', confirm: '确认出售' },
} as const

const PropsExchangeSheet = page(
  (props: Props) => new PropsExchangeState(props),
  (page, { type, good, close }) => {
    const { title, limit, confirm } = texts[type]
    const { amount, most } = page
    return (
      <CommonSheet
        title={localized(title)}
        onClose={close}
        className="gap-16"
        footer={
          <CommonButton disabled={!page.canSubmit} onClick={() => void page.submit()}>
            {localized(confirm)}
          </CommonButton>
        }
      >
        <h3 className="font-medium text-16 text-white01">{good.name}</h3>
        <LabelRow label={localized('exchange_confirm_dialog_price')}>{`${page.price} ${good.unitName}`}</LabelRow>
        <LabelRow label={localized(limit)}>
          {type === 'Buy' ? `${page.balance.value ?? '--'} ${good.unitName}` : most}
        </LabelRow>
        <AmountField
          placeholder={localized('数量')}
          controller={amount.controller}
          decimals={0}
          onChange={amount.write}
        />
        <LabelRow label={localized('总价')}>{`${page.sum} ${good.unitName}`}</LabelRow>
      </CommonSheet>
    )
  },
)

export const KAppPropsExchangeDialog = {
  show: (type: ExchangeType, good: KAppAppGoodModel, reload: () => Promise<void>) =>
    showQVEActionDialogUntilAnimateFinish<void>('KAppPropsExchangeDialog', (close) => (
      <PropsExchangeSheet type={type} good={good} reload={reload} close={() => close()} />
    )),
}
