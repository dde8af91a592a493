import { PageState, page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSheet } from 'qv_common/widgets/CommonSheet'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isWhiteMode, type WithdrawAddress } from '../../calls/withdrawal'
import { openWithdrawalAddresses } from '../../openPages'
import { AddressText } from '../../widgets/AddressText'
import { AddressList } from '../addresses/AddressList'

const Tick = images['finance_tick_icon.png']

interface Props {
  coin: string
  chosen?: WithdrawAddress
  close: (address?: WithdrawAddress) => void
}

const canChoose = ({ isWhite }: WithdrawAddress): boolean => isWhite || !isWhiteMode()

class SelectAddressState extends PageState {
  readonly book: AddressList
  chosenId?: string

  constructor({ coin, chosen }: Props) {
    super()
    this.book = new AddressList(coin)
    this.chosenId = chosen?.id
  }

  /** The address book may have been open above it. */
  override initState(): void {
    this.whileVisible(
      () => [],
      () => void this.book.renew(),
    )
  }

  get chosen(): WithdrawAddress | undefined {
    return this.book.value?.find((one) => one.id === this.chosenId && canChoose(one))
  }
}

/** The saved addresses of a coin. */
export const FinanceSelectAddressDialog = page(
  (props: Props) => new SelectAddressState(props),
  (page, { coin, close }) => {
    const { chosen, book } = page
    const { value: addresses, failed, load } = book
    const isWhite = isWhiteMode()
    const add = () => void openWithdrawalAddresses({ coin })
    const nothing = localized(isWhite ? '您还没有添加白名单地址' : '您还没有添加地址')
    return (
      <CommonSheet
        title={localized('选择地址')}
        onClose={() => close()}
        footer={
          <>
            <CommonButton look={addresses?.length ? 'gray' : 'theme'} className="h-48 w-auto flex-1" onClick={add}>
              {localized('添加地址')}
            </CommonButton>
            {!!addresses?.length && (
              <CommonButton className="h-48 w-auto flex-1" onClick={() => close(chosen)}>
                {localized('确认')}
              </CommonButton>
            )}
          </>
        }
      >
        <div className="min-h-220">
          {addresses?.length ? (
            addresses.map((one) => (
              <button
                key={one.id}
                type="button"
                disabled={!canChoose(one)}
                aria-pressed={one === chosen}
                className="flex min-h-80 w-full items-center gap-12 px-16 py-12 text-left disabled:opacity-30 aria-pressed:bg-dark03"
                onClick={() => {
                  page.chosenId = one.id
                }}
              >
                <AddressText address={one} coin={coin} isWhiteMode={isWhite} />
                {one === chosen && <Tick className="size-20 shrink-0 text-main" />}
              </button>
            ))
          ) : addresses ? (
            <CommonStatusView status="noData" text={nothing} className="pt-24" />
          ) : failed ? (
            <CommonStatusView status="networkError" onRetry={load} className="pt-24" />
          ) : (
            <LoadingView />
          )}
        </div>
        {isWhite && !!addresses?.length && (
          <p className="px-16 pt-12 text-12 text-gray02">{localized('你已经开启白名单模式')}</p>
        )}
      </CommonSheet>
    )
  },
)
