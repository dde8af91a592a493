import { observer } from 'mobx-react-lite'
import { showQVEDialogUntilAnimateFinish } from 'qv_common/navigator/QVNavigator'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { TextInput } from 'qv_common/widgets/TextInput'
import { useState } from 'react'
import { localized } from '../common/localized'

const PasswordCard = observer(function PasswordCard({ close }: { close: (password?: string) => void }) {
  const [password] = useState(() => new TextController({ obscured: true }))
  const confirm = () => {
    if (password.text) return close(password.text)
    CommonToast.show(localized('请输入资金密码'))
    password.focus()
  }
  return (
    <form
      className="mt-120 w-300 self-start rounded-10 bg-dark02 px-23 pt-24 pb-24"
      onSubmit={(event) => {
        event.preventDefault()
        confirm()
      }}
    >
      <h2 className="text-center font-medium text-18 text-white02">{localized('安全验证')}</h2>
      <p className="mt-12 font-medium text-14 text-gray02">{localized('资金密码验证')}</p>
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
      <div className="mt-20 grid grid-cols-2 gap-12">
        <CommonButton look="gray" className="w-full" onClick={() => close()}>
          {localized('取消')}
        </CommonButton>
        <CommonButton type="submit" className="w-full">
          {localized('确认')}
        </CommonButton>
      </div>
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
