import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import { scanCode } from 'qv_common/widgets/scanCode'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { AddressField } from '../../widgets/AddressField'
import { CheckedText } from '../../widgets/CheckedText'
import { FinanceAddressChain } from '../../widgets/FinanceAddressChain'
import { AddAddressState } from './AddAddressState'

const Info = images['finance_info_icon.png']
const Scan = images['finance_scan_icon.png']

const ScanButton = observer(({ page }: { page: AddAddressState }) => (
  <TextFieldAction
    aria-label={localized('扫码')}
    onPressed={async () => {
      const text = await scanCode()
      if (text) await page.take(text)
    }}
  >
    <Scan className="size-20" />
  </TextFieldAction>
))

interface Props {
  coin: string
  close: (isSaved?: boolean) => void
}

/** Saves an address to which coins can be sent later. */
export const FinanceWithdrawalAddAddress = page(
  ({ coin, close }: Props) => new AddAddressState(coin, close),
  (page) => {
    const { form, address, memo, note } = page
    const choice = {
      current: page.isWhite,
      choose(isWhite: boolean) {
        page.isWhite = isWhite
      },
    }
    return (
      <CommonPage
        title={localized('添加提现地址')}
        footer={
          <CommonButton className="h-48 w-full" disabled={!page.canSave} onClick={() => void page.save()}>
            {localized('保存')}
          </CommonButton>
        }
      >
        <FinanceAddressChain
          coin={form.coin}
          onCoin={(coin) => page.changeCoin(coin)}
          chains={form.chains}
          chosen={form.chain}
          onChain={(chain) => {
            form.chain = chain
          }}
        />
        <AddressField title={localized(form.isAccount ? '账户' : '地址')} controller={address}>
          <ScanButton page={page} />
        </AddressField>
        {form.hasMemo && (
          <CommonTextField
            title="MEMO"
            action={<Info className="mr-10 size-16 text-gray02" />}
            placeholder={localized('输入或粘贴地址')}
            controller={memo}
            autoCapitalize="none"
          >
            <ScanButton page={page} />
          </CommonTextField>
        )}
        <CommonTextField title={localized('钱包备注')} placeholder={localized('输入地址备注')} controller={note} />
        <CheckedText choice={choice}>{localized('加入白名单')}</CheckedText>
      </CommonPage>
    )
  },
)
