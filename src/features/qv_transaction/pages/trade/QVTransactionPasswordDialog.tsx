import { observer } from 'mobx-react-lite'
import { showQVEDialogUntilAnimateFinish } from 'qv_common/navigator/QVNavigator'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonCard } from 'qv_common/widgets/CommonCard'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { TextInput } from 'qv_common/widgets/TextInput'
import { useState } from 'react'
import { localized } from '../../assets/localized'

const PasswordCard = observer(function PasswordCard({ close }: { close: (password?: string) => void }) {
  const [password] = useState(() => new TextController({ obscured: true }))
  const confirm = () => {
    if (password.text) return close(password.text)
    CommonToast.show(localized('请输入资金密码'))
    password.focus()
  }
  return (
    <form
      className="mt-120 self-start"
      onSubmit={(event) => {
        event.preventDefault()
        confirm()
      }}
    >
      <CommonCard
        title={localized('安全验证')}
        footer={
          <>
            <CommonButton look="gray" onClick={() => close()}>
              {localized('取消')}
            </CommonButton>
            <CommonButton type="submit">{localized('确认')}</CommonButton>
          </>
        }
      >
        <p className="font-medium text-gray02">{localized('资金密码验证')}</p>
        <TextInput
          // The dialog is only there to be typed into.
          autoFocus
          controller={password}
          inputMode="numeric"
          autoComplete="one-time-code"
          aria-label={localized('资金密码')}
          placeholder={localized('资金密码')}
          className="mt-8 h-40 w-full rounded-4 border border-transparent bg-dark03 px-10 font-medium text-16 text-white01 caret-red outline-none placeholder:text-dark06 focus:border-dark06"
        />
      </CommonCard>
    </form>
  )
})

export const QVTransactionPasswordDialog = {
  /** Asks for the fund password. It ends with what was typed, or with nothing when the user turns away. */
  show: () =>
    showQVEDialogUntilAnimateFinish<string>('QVTransactionPasswordDialog', (close) => <PasswordCard close={close} />, {
      barrierDismissible: false,
    }),
}
