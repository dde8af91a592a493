import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonForm } from 'qv_common/widgets/CommonForm'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import type { ReactNode } from 'react'
import { localized } from '../../assets/localized'
import type { QVOtcHomeTransPairs } from '../../model/OtcMarkets'
import { payWayName, payWayOf } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { Line } from '../../widgets/Line'
import { PayWayIcon } from '../../widgets/PayWayIcon'
import { Unit } from '../fiat/parts'
import type { AdField } from './AdForm'
import { authLevels, cnyPayWays, OTCMerchantSetAdPageState, type SetAdProps } from './OTCMerchantSetAdState'

/** A merchant's offer, new or changed. */
export const OTCMerchantSetAdPage = page(
  (props: SetAdProps) => new OTCMerchantSetAdPageState(props),
  (page, { ad }) => {
    const { form, side, tabs, market } = page
    const names = [localized('买入广告'), localized('卖出广告')]
    return (
      <main className="flex h-full flex-col bg-dark02 text-14 text-white01">
        <CommonAppBar title={ad ? names[tabs.index] : localized('advertising.new')} useLargeTitle={false} centerTitle />
        {!ad && <QVCommonTabBar tabs={tabs} data={names} fixed className="shrink-0" />}
        {market ? (
          <CommonForm
            key={side}
            onSubmit={page.publish}
            footer={
              <CommonButton type="submit" disabled={!form.isComplete || page.lacksPayWay}>
                {localized('advertising.publish_now')}
              </CommonButton>
            }
          >
            <Terms page={page} pair={market.pair} />
            <Customers page={page} />
            <Payment page={page} pair={market.pair} />
          </CommonForm>
        ) : page.failed ? (
          <CommonStatusView status="networkError" onRetry={page.load} />
        ) : page.pairs ? (
          <CommonStatusView status="noData" text={localized('advertising.not_found_trans_pair')} />
        ) : (
          <LoadingView />
        )}
      </main>
    )
  },
)

interface Props {
  page: OTCMerchantSetAdPageState
}
interface PairProps extends Props {
  pair: QVOtcHomeTransPairs
}

/** How much, and for how much. */
const Terms = observer(({ page, pair }: PairProps) => {
  const { side, form, props } = page
  const buys = side === 'buy'
  const { exchangeType, currencyType, exchangeBixDian, totalMoneyPrecision } = pair
  const fiat = <Unit onTap={props.ad ? undefined : () => page.chooseFiat()}>{exchangeType}</Unit>
  const coin = <Unit onTap={props.ad ? undefined : () => page.chooseCoin()}>{currencyType}</Unit>
  return (
    <>
      <Field
        page={page}
        name="amount"
        title={localized('advertising.transactions_number')}
        hint={localized('advertising.amount_hint')}
        decimals={pair.numberBixDian}
        unit={coin}
      />
      {!buys && (
        <p className="pt-8 text-12 text-gray02">
          {localized('可用数量：')} {otcSession().balances ? otcSession().balanceOf(currencyType) : '--'}
        </p>
      )}
      {form.floats ? (
        <>
          <Line label={localized('您当前报价')}>
            <span className="flex h-44 items-center">
              {form.nowPrice ?? '--'} {fiat}
            </span>
          </Line>
          <p className="pt-8 text-12 text-gray02">
            {localized('advertising.market_reference_price')}：{page.market?.average ?? '--'}
          </p>
          <Field
            page={page}
            name="floatPer"
            title={localized('advertising.floating_ratio')}
            hint={localized('advertising.float_price_hint')}
            decimals={2}
            unit="%"
          />
          <Field
            page={page}
            name="minPrice"
            title={localized(buys ? '可接受最低价(选填)' : '可接受最低价')}
            hint={localized(buys ? '选填，请输入可接受最低价' : '请输入可接受最低价')}
            decimals={exchangeBixDian}
            unit={exchangeType}
          />
          <Field
            page={page}
            name="maxPrcie"
            title={localized(buys ? '可接受最高价' : '可接受最高价(选填)')}
            hint={localized(buys ? '请输入可接受最高价' : '选填，请输入可接受最高价')}
            decimals={exchangeBixDian}
            unit={exchangeType}
          />
        </>
      ) : (
        <Field
          page={page}
          name="price"
          title={localized('交易价格')}
          hint={localized('请输入交易价格')}
          decimals={exchangeBixDian}
          unit={fiat}
        />
      )}
      <Field
        page={page}
        name="minMoney"
        title={localized('单笔最小成交额')}
        hint={localized('请输入单笔最小成交额')}
        decimals={totalMoneyPrecision}
        unit={exchangeType}
      />
      <Field
        page={page}
        name="maxMoney"
        title={localized('单笔最大成交额')}
        hint={localized('请输入单笔最大成交额')}
        decimals={totalMoneyPrecision}
        unit={exchangeType}
      />
    </>
  )
})

/** With whom the merchant trades. */
const Customers = observer(({ page }: Props) => (
  <>
    <Line label={localized('advertising.real_name_level')} onTap={() => page.chooseLevel()}>
      {localized(authLevels[page.side === 'buy' ? 2 : page.level])}
    </Line>
    {page.isCertified && (
      <>
        <Field
          page={page}
          name="registerDays"
          title={localized('advertising.registration_days')}
          hint={localized('选填，可设置0-90')}
          unit={localized('天')}
        />
        <Field
          page={page}
          name="last30dBuyTradeTimesLimit"
          title={localized('买入订单数(选填)')}
          hint={localized('选填，可设置20-1000')}
          unit={localized('笔')}
        />
        <Field
          page={page}
          name="merchantOrderLimit"
          title={localized('不和30天内买单超过几笔的用户交易(选填)')}
          hint={localized('选填，可设置0-90')}
          unit={localized('天')}
        />
      </>
    )}
    <CommonTextField
      controller={page.form.texts.remark}
      title={localized('备注(选填)')}
      placeholder={localized('28个字符内')}
      maxLength={28}
    />
  </>
))

/** How the money goes. */
const Payment = observer(({ page, pair }: PairProps) => {
  const { side, payWays, accounts } = page
  const buys = side === 'buy'
  const needed = cnyPayWays[side].map((type) => payWayName(payWayOf(type))).join(', ')
  return (
    <>
      <Line
        label={localized(buys ? 'advertising.receive_way' : 'advertising.pay_way') + localized('(可选多项)')}
        onTap={() => page.choosePayment()}
      />
      <ul className={`flex gap-8 not-empty:pt-8 ${buys ? 'flex-wrap' : 'flex-col'}`}>
        {buys
          ? payWays.map((type) => (
              <li key={type}>
                <PayWayIcon type={type} className="size-20" />
              </li>
            ))
          : accounts.map(({ id, account, type }) => (
              <li key={id} className="flex items-center gap-6 break-all">
                <PayWayIcon type={type} /> {account}
              </li>
            ))}
      </ul>
      {pair.exchangeType === 'CNY' && page.lacksPayWay && (
        <p className="pt-8 text-12 text-gray02">{localized('advertising.needs_pay_way', { '${names}': needed })}</p>
      )}
    </>
  )
})

interface FieldProps extends Props {
  name: AdField
  title: string
  hint: string
  decimals?: number
  unit: ReactNode
}

const Field = observer(({ page, name, title, hint, decimals = 0, unit }: FieldProps) => (
  <CommonTextField
    title={title}
    placeholder={hint}
    controller={page.form.texts[name]}
    decimals={decimals}
    isSigned={name === 'floatPer'}
    maxLength={28}
  >
    {typeof unit === 'string' ? <Unit>{unit}</Unit> : unit}
  </CommonTextField>
))
