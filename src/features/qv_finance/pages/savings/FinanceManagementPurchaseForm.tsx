import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { findServicePage } from 'qv_common/utils/servicePages'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { CheckedText } from '../../widgets/CheckedText'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { FinanceManagementPurchaseState, type PurchaseProps } from './FinanceManagementPurchaseState'

const Fast = images['finance_red_select_circle_icon.png']

const texts = {
  deposit: { title: '$coin存入', amount: '存入金额', hint: '请输入您想存入的金额', confirm: '确认存入' },
  withdraw: { title: '$coin取出', amount: '取出金额', hint: '请输入您想取出的金额', confirm: '确认取出' },
} as const

async function openAgreement(): Promise<void> {
  const isHere = stillHere()
  const domain = await findServicePage('visitBaseDomain')
  const language = Localized.language === 'zh' ? 0 : 1
  if (domain && isHere()) void QVModuleService.invokeByUrl(`https://${domain}/help/service/6?lan=${language}`)
}

const Agreement = observer(({ page }: { page: FinanceManagementPurchaseState }) => {
  const choice = {
    current: page.hasAgreed,
    choose: (isOn: boolean) => {
      page.hasAgreed = isOn
    },
  }
  return (
    <div className="mt-auto flex flex-wrap items-center gap-x-4 text-12">
      <CheckedText choice={choice}>{localized('我已阅读并同意')}</CheckedText>
      <button type="button" className="min-h-44 text-main" onClick={() => void openAgreement()}>
        {localized('余币理财服务协议')}
      </button>
    </div>
  )
})

/** Puts a coin into the savings, or takes it out. */
export const FinanceManagementPurchaseForm = page(
  (props: PurchaseProps) => new FinanceManagementPurchaseState(props),
  (page) => {
    const { type, product, available } = page
    const { title, amount, hint, confirm } = texts[type]
    const coin = product.showName
    return (
      <CommonPage
        title={localized(title, { $coin: coin })}
        className="gap-16 pt-8 text-14"
        footer={
          <CommonButton disabled={!page.canSubmit} onClick={() => void page.submit()}>
            {localized(confirm)}
          </CommonButton>
        }
      >
        <div>
          <CoinAmountField
            title={localized(amount)}
            placeholder={localized(hint)}
            controller={page.amount}
            decimals={8}
            coin={coin}
            max={available}
          />
          <p className="pt-6 text-12 text-gray02">{`${localized('可用')} ${available} ${coin}`}</p>
        </div>
        {type === 'deposit' ? (
          <>
            <LabelRow label={localized('存入计息时间')}>{page.interestStart}</LabelRow>
            <LabelRow label={localized('参考年化')}>{product.yearRate}%</LabelRow>
          </>
        ) : (
          <section className="flex gap-8 rounded-4 bg-dark03 p-12 text-gray02">
            <Fast className="size-20 shrink-0 text-main" />
            <div>
              <h2 className="pb-4 font-medium text-main">{localized('快速取出')}</h2>
              {localized('取出金额即时到账，取出部分今日无利息。')}
            </div>
          </section>
        )}
        <Agreement page={page} />
      </CommonPage>
    )
  },
)
