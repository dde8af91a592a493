import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { CommonTabsPage } from 'qv_common/widgets/CommonTabsPage'
import { TabController } from 'qv_common/widgets/TabController'
import { images } from '../../../assets/images'
import { localized } from '../../../common/localized'
import { CoinAmountField } from '../../../component/CoinAmountField'
import { openSpotRecords } from '../../openPages'
import { chooseCoin } from '../../pickers'
import { AuditConvertState, type ConvertTabItemType } from './AuditConvertState'
import { tokenText } from './tokenText'

const Down = images['icon_convert_down_arrow.png']
const Records = images['finance_clock_icon.png']

interface Props {
  page: AuditConvertState
}

async function changeToken(page: AuditConvertState): Promise<void> {
  const coin = await chooseCoin(page.tokens.map(({ currencyName }) => [currencyName, page.balanceOf(currencyName)]))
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
    const { from, to, type } = page
    const isSettingFree = type === 'goConvert'
    if (page.failed) return <CommonStatusView status="networkError" onRetry={page.load} />
    if (!from && page.currencies) return <CommonStatusView status="noData" />
    return (
      <div className="p-16">
        <CoinAmountField
          title={`${localized('兑换')} ${from ? tokenText(from) : ''}`}
          controller={page.amount}
          placeholder={localized('数量')}
          coin={from?.slice(0, -1) ?? ''}
          decimals={page.rulesOf(from).amountDecimal}
          max={page.balanceOf(from)}
          onCoin={isSettingFree ? undefined : () => void changeToken(page)}
        />
        <p className="pt-8 text-12 text-gray02">
          {localized('可用余额')}: {page.balanceOf(from)}
        </p>
        <Down className="mx-auto my-12 size-24 text-gray02" />
        <p className="pb-8 font-medium text-14 text-gray02">{`${localized('收到')} ${tokenText(to)}`}</p>
        <p className="flex h-50 items-center gap-8 rounded-4 bg-dark03 px-10 text-16 text-white01">
          <span className="min-w-0 flex-1 truncate">{page.received}</span>
          <CommonIconCoin currencyType="USDT" className="size-20" />
          <span className="text-14">USDT</span>
        </p>
        {isSettingFree && (
          <>
            <p className="pt-8 text-12 text-gray02">
              {localized('兑换额度')}: {page.quota ?? '--'} USDT
            </p>
            <Automatic page={page} />
          </>
        )}
        <CommonButton className="mt-24 h-48 w-full" onClick={() => void page.preview()}>
          {localized('预览兑换结果')}
        </CommonButton>
      </div>
    )
  },
)

class ConvertState extends PageState {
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
      { name: 'waitAudit', title: localized('待审计'), page: <FinanceAuditConvert type="waitAudit" />, actions },
      { name: 'goConvert', title: localized('去闪兑'), page: <FinanceAuditConvert type="goConvert" />, actions },
    ]
    return <CommonTabsPage title={localized('闪兑')} tabs={tabs} data={data} fixed />
  },
)
