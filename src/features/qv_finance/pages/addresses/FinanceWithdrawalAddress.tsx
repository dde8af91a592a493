import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { askSecurity } from 'qv_common/mixin/askSecurity'
import {
  checkWithdrawalValidationIsEnabledMixin,
  openJumpToVerifyDialogMixin,
} from 'qv_common/mixin/CommonWithdrawValidationMixin'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import {
  isWhiteMode,
  requestDeleteWithdrawAddress,
  requestSetUpWhiteAddress,
  type WithdrawAddress,
} from '../../calls/withdrawal'
import { openAddAddress } from '../../openPages'
import { AddressText } from '../../widgets/AddressText'
import { FinanceAddressChain } from '../../widgets/FinanceAddressChain'
import { AddressList } from './AddressList'
import { changeMode } from './changeMode'

const More = images['finance_editor_icon.png']

async function askMode(isOn: boolean): Promise<void> {
  const [title, content] = isOn
    ? (['确定开启白名单', '启用之后，您的账号仅可以提现到白名单内的地址。'] as const)
    : ([
        '确定关闭白名单',
        '启用之后，您的账号仅可以提现到白名单内的地址；关闭白名单后，您的账号可以提现到任何地址上。',
      ] as const)
  if (await QVCommonHintDialog.ask({ title: localized(title), content: localized(content) })) await changeMode(isOn)
}

class WithdrawalAddressState extends PageState {
  book: AddressList

  constructor(coin: string) {
    super()
    this.book = new AddressList(coin)
  }

  override initState(): void {
    this.whileVisible(
      () => [this.book],
      (book) => void book.renew(),
    )
    if (!checkWithdrawalValidationIsEnabledMixin()) openJumpToVerifyDialogMixin(2)
  }
}

export async function edit(book: AddressList, address: WithdrawAddress): Promise<void> {
  const act = await QVActionDialog.show([
    { identify: 1, text: localized(address.isWhite ? '移除白名单' : '添加白名单') },
    { identify: 2, text: localized('删除地址') },
  ])
  const { coin } = book
  if (act === 1) {
    const proofs = await askSecurity('1102', { isWithdraw: true, sendCodeCurrency: coin })
    if (!proofs) return
    await requestSetUpWhiteAddress(coin, address, proofs)
    await book.renew()
  }
  if (act === 2 && (await QVCommonHintDialog.showDefaultWithIcon({ content: localized('确定删除该地址吗') }))) {
    await requestDeleteWithdrawAddress(coin, address)
    await book.renew()
  }
}

const Addresses = observer(({ book }: { book: AddressList }) => (
  <LoadedView of={book} emptyText={localized('您还没有添加地址')}>
    {(addresses) =>
      addresses.map((address) => (
        <article key={address.id} className="flex items-center gap-8 border-dark04 border-b py-12">
          <AddressText address={address} coin={book.coin} isWhiteMode={isWhiteMode()} hasCoin />
          <button
            type="button"
            aria-label={`${localized('编辑地址')} ${address.memo}`}
            className="-mr-12 grid size-44 shrink-0 place-items-center text-gray02"
            onClick={() => void edit(book, address)}
          >
            <More className="size-20" />
          </button>
        </article>
      ))
    }
  </LoadedView>
))

/** Where the user sends coins: the saved addresses, and whether only those of the white list may be used. */
export const FinanceWithdrawalAddress = page(
  ({ coin }: { coin: string }) => new WithdrawalAddressState(coin),
  (page) => {
    const { book } = page
    return (
      <CommonPage
        title={localized('提现地址')}
        footer={
          <CommonButton className="h-48 w-full" onClick={() => void openAddAddress({ coin: book.coin })}>
            {localized('添加提现地址')}
          </CommonButton>
        }
      >
        <FinanceAddressChain
          coin={book.coin}
          onCoin={(coin) => {
            page.book = new AddressList(coin)
          }}
        />
        <p className="flex min-h-50 items-center justify-between border-dark04 border-y text-14 text-white02">
          {localized('白名单')}
          <CommonSwitcher
            aria-label={localized('白名单')}
            value={isWhiteMode()}
            onChange={(isOn) => void askMode(isOn)}
          />
        </p>
        <Addresses book={book} />
      </CommonPage>
    )
  },
)
