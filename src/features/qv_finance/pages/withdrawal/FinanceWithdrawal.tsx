import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { QVENetworkErrorView } from 'qv_common/widgets/CommonStatusView'
import { CommonTextField, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { scanCode } from 'qv_common/widgets/scanCode'
import { chooseAddress, chooseChain } from '../../actions/moneyPickers'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isWhiteMode } from '../../calls/withdrawal'
import { openMoneyRecords, openWithdrawalSuccess } from '../../openPages'
import { AddressField } from '../../widgets/AddressField'
import { FinanceWithdrawalState } from './FinanceWithdrawalState'

const Arrow = images['finance_right_arrow_big_icon.png']
const Book = images['finance_note_icon.png']
const Scan = images['finance_scan_icon.png']
const Records = images['finance_clock_icon.png']
const Info = images['finance_info_icon.png']

interface Props {
  page: FinanceWithdrawalState
}

async function openAddressBook(page: FinanceWithdrawalState): Promise<void> {
  const address = await chooseAddress(page.coin, page.saved)
  if (address) page.chooseAddress(address)
}

async function changeChain(page: FinanceWithdrawalState): Promise<void> {
  const chain = await chooseChain(page.info?.withdrawCoins ?? [], page.chosen?.chain, page.address.text.trim())
  if (chain) page.chooseChain(chain)
}

async function scan(page: FinanceWithdrawalState): Promise<void> {
  const text = await scanCode()
  if (text) await page.take(text)
}

const explainNetwork = () =>
  void QVCommonHintDialog.show({ title: localized('转账网络'), content: localized('转账网络说明') })

const Address = observer(({ page }: Props) => {
  const choose = () => void openAddressBook(page)
  const isWhite = isWhiteMode()
  return (
    <div className="relative">
      <AddressField title={localized('地址')} controller={page.address} onBlur={page.leaveAddress} readOnly={isWhite}>
        {isWhite ? (
          <Book className="mx-10 size-20 shrink-0 text-main" />
        ) : (
          <>
            <TextFieldAction aria-label={localized('选择地址')} onPressed={choose}>
              <Book className="size-20" />
            </TextFieldAction>
            <TextFieldAction aria-label={localized('扫码')} onPressed={() => void scan(page)}>
              <Scan className="size-20" />
            </TextFieldAction>
          </>
        )}
      </AddressField>
      {page.lacksMemo && <p className="pt-6 text-12 text-red">{localized('no_memo_is_sent')}</p>}
      {/* In white-list mode an address can only come from the saved ones: this covers the whole field. */}
      {isWhite && (
        <button
          type="button"
          aria-label={localized('选择地址')}
          className="absolute inset-x-0 top-40 h-50"
          onClick={choose}
        />
      )}
    </div>
  )
})

const Network = observer(({ page }: Props) => {
  const name = page.chosen?.chain?.showName
  // While the coin is loading the row keeps its place.
  if (page.info && !page.info.withdrawCoins?.length) return
  return (
    <section>
      <button
        type="button"
        className="flex h-40 items-center gap-4 font-medium text-14 text-gray02"
        onClick={explainNetwork}
      >
        {localized('转账网络')}
        <Info className="size-16" />
      </button>
      <button
        type="button"
        disabled={!page.info}
        className={`flex h-50 w-full items-center justify-between rounded-4 bg-dark03 px-10 text-16 ${name ? '' : 'text-dark06'}`}
        onClick={() => void changeChain(page)}
      >
        {name ?? localized('选择主网')}
        <Arrow className="size-20 text-gray02" />
      </button>
    </section>
  )
})

const Amount = observer(({ page }: Props) => (
  <section>
    <CommonTextField
      title={localized('提现金额')}
      placeholder={
        StringUtil.greaterThanDecStr(page.info?.minCash ?? '', '0.1')
          ? `${localized('最少')} ${page.minAmount}`
          : localized('请输入金额')
      }
      controller={page.amount}
      decimals={8}
    >
      <span className="shrink-0 text-14 text-gray02">{page.coin}</span>
      <TextFieldAction
        onPressed={() => {
          if (page.available === undefined) return
          page.amount.text = page.available
          page.amount.validate()
        }}
      >
        {localized('全部提现')}
      </TextFieldAction>
    </CommonTextField>
    <p className="pt-8 text-12 text-gray02">
      {localized('可用余额')}: {page.available ?? '--'} {page.coin}
    </p>
  </section>
))

const Notes = observer(({ page }: Props) => {
  const withdrawConfirmTimes = (page.chosen?.chain ?? page.info)?.withdrawConfirmTimes
  return (
    <section className="text-12 text-gray02 leading-[1.5]">
      <h2 className="pb-4 font-medium text-14">{localized('提示')}</h2>
      <ul className="list-disc space-y-4 pl-14">
        <li>{localized('为了用户资金安全，平台可能会电话确认您的提现操作，请注意接听')}</li>
        {withdrawConfirmTimes && (
          <li>
            {localized('isCurrencyType充值经过withdrawConfirmTimes个确认后，才允许提现', {
              isCurrencyType: page.coin,
              withdrawConfirmTimes,
            })}
          </li>
        )}
        <li>{localized('可提现金额≤账户可用资产-未经确认的数字资产')}</li>
        {page.tips.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
    </section>
  )
})

async function submit(page: FinanceWithdrawalState): Promise<void> {
  const isHere = stillHere()
  if ((await page.submit()) !== 'done') return
  if (isHere()) void openWithdrawalSuccess({ coin: page.coin })
  else CommonToast.show(localized('Withdrawal_succeeded'))
}

/** Sends a coin from the spot account to an address outside. */
export const FinanceWithdrawal = page(
  ({ coin }: { coin: string }) => new FinanceWithdrawalState(coin),
  (page) => (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar
        title={`${localized('提现')} ${page.coin}`}
        actions={
          <AppBarButton
            aria-label={localized('财务记录')}
            onClick={() => void openMoneyRecords({ coin: page.coin, type: 'withdrawal' })}
          >
            <Records className="size-24" />
          </AppBarButton>
        }
      />
      <div className="min-h-0 flex-1 space-y-12 overflow-y-auto px-16 pb-24">
        {page.failed ? (
          <QVENetworkErrorView onRetry={page.load} className="py-40" />
        ) : (
          <>
            <Address page={page} />
            <Network page={page} />
            <Amount page={page} />
            <Notes page={page} />
          </>
        )}
      </div>
      <footer className="flex items-center justify-between gap-16 border-dark04 border-t px-16 pt-12 pb-[max(12px,var(--foot))] typing:hidden">
        <p className="min-w-0 text-12 text-gray02">
          {localized('提现金额：')}
          <span className="block break-all font-bold text-18 text-white01">
            {page.actualAccount} {page.coin}
          </span>
          {localized('手续费')} {page.fee} {page.coin}
        </p>
        <CommonButton className="w-128" disabled={!page.canSubmit} onClick={() => void submit(page)}>
          {localized('提现')}
        </CommonButton>
      </footer>
    </main>
  ),
)
