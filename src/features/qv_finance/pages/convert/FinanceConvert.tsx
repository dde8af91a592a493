import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { CommonTabsPage } from 'qv_common/widgets/CommonTabsPage'
import { TabController } from 'qv_common/widgets/TabController'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { coinOf } from '../../calls/convert'
import { openConvertInvitation, openSpotRecords } from '../../openPages'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { CoinBox } from '../../widgets/CoinBox'
import { chooseUnder } from '../../widgets/CoinMenu'
import { AuditConvertState, type ConvertTabItemType } from './AuditConvertState'
import { amountText, tokenText } from './tokenText'

const Down = images['icon_convert_down_arrow.png']
const Records = images['finance_clock_icon.png']

interface Props {
  page: AuditConvertState
}

async function changeToken(page: AuditConvertState, box: Element): Promise<void> {
  const options = page.tokens.map(({ currencyName: coin }) => ({
    coin,
    name: coinOf(coin),
    note: localized('待审计'),
    value: StringUtil.withDecimal(page.balanceOf(coin) ?? '', 8),
  }))
  const coin = await chooseUnder(box, options)
  if (coin && coin !== page.from) page.choose(coin)
}

const automaticText = () =>
  localized('开启自动兑换，每日东八区时间09:00，系统会自动将您账户中可兑换的USDT待审计自动兑换为USDT。')

async function changeAutomatic(page: AuditConvertState, isOn: boolean): Promise<void> {
  if (!isOn || (await QVCommonHintDialog.ask({ title: localized('自动兑换'), content: automaticText() })))
    await page.setAutomatic(isOn)
}

const Automatic = observer(({ page }: Props) => (
  <section className="mt-24 flex items-center gap-12 rounded-4 bg-dark03 p-12 text-12 text-gray02">
    <p className="min-w-0 flex-1">
      <span className="block pb-4 font-medium text-15 text-white02">{localized('自动兑换')}</span>
      {automaticText()}
    </p>
    <CommonSwitcher
      aria-label={localized('自动兑换')}
      value={page.isAutomatic}
      onChange={(isOn) => void changeAutomatic(page, isOn)}
    />
  </section>
))

/** Converts tokens that stand for coins which are looked into. */
const FinanceAuditConvert = page(
  ({ type }: { type: ConvertTabItemType }) => new AuditConvertState(type),
  (page) => {
    const { from, to, type, quota } = page
    const isSettingFree = type === 'goConvert'
    if (page.failed) return <CommonStatusView status="networkError" onRetry={page.load} />
    if (!from && page.currencies) return <CommonStatusView status="noData" />
    if (!from) return <LoadingView />
    return (
      <div className="flex min-h-full flex-col p-16">
        <p className="pb-4 text-14 text-gray02">{localized('兑换')}</p>
        <CoinBox
          coin={from}
          name={tokenText(from)}
          onTap={isSettingFree ? undefined : (box) => void changeToken(page, box)}
        />
        <div className="pt-8">
          <CoinAmountField
            controller={page.amount}
            placeholder={localized('数量')}
            coin={coinOf(from)}
            decimals={page.rulesOf(from).amountDecimal}
            max={page.balanceOf(from)}
            onChange={page.checkCondition}
          />
        </div>
        <p className="pt-8 text-12 text-gray02">
          {localized('可用余额')}: {page.balanceOf(from) ?? '--'} {tokenText(from)}
        </p>
        <Down className="mx-auto my-12 size-24 shrink-0 text-gray02" />
        <p className="pb-4 text-14 text-gray02">{localized('收到')}</p>
        <CoinBox coin={to} name={tokenText(to)}>
          {page.received}
        </CoinBox>
        {isSettingFree && (
          <>
            <p className="pt-8 text-12 text-gray02">
              {localized('兑换额度')}: {quota === undefined ? '--' : `${amountText(quota)} USDT`}
            </p>
            <Automatic page={page} />
          </>
        )}
        <div className="mt-auto flex gap-12 pt-24 *:h-48 *:w-0 *:flex-1">
          {isSettingFree && (
            <CommonButton look="gray" onClick={() => void openConvertInvitation({ quota: amountText(quota ?? 0) })}>
              {localized('获取兑换额度')}
            </CommonButton>
          )}
          <CommonButton onClick={() => void page.preview()}>{localized('预览兑换结果')}</CommonButton>
        </div>
      </div>
    )
  },
)

/** The text follows a coin's name elsewhere. */
const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

class ConvertState extends BasePageState {
  readonly routeName = 'FinanceConvert'
  readonly tabs = new TabController()
}

export const FinanceConvert = page(
  () => new ConvertState(),
  ({ tabs }) => {
    const actions = (
      <AppBarButton aria-label={localized('兑换记录')} onClick={() => void openSpotRecords({ type: 'audit' })}>
        <Records className="size-24" />
      </AppBarButton>
    )
    const data = [
      {
        name: 'waitAudit',
        title: capital(localized('待审计')),
        page: <FinanceAuditConvert type="waitAudit" />,
        actions,
      },
      { name: 'goConvert', title: localized('去闪兑'), page: <FinanceAuditConvert type="goConvert" />, actions },
    ]
    return <CommonTabsPage title={localized('闪兑')} tabs={tabs} data={data} fixed />
  },
)
