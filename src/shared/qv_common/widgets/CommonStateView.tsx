import { observer } from 'mobx-react-lite'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { CommonButton } from './CommonButton'
import { CommonStatusView, type PageStatus } from './CommonStatusView'

interface Props {
  status: PageStatus
  onRetry?: () => void
  children: ReactNode
}

/** A page's content, or what stands there instead: nothing to show, a failed load, a user who is not signed in. */
export const CommonStateView = observer(({ status, onRetry, children }: Props) => {
  if (status === 'normal') return children
  if (status === 'noLogin') return <SignInPrompt />
  return <CommonStatusView status={status} onRetry={onRetry} />
})

const Person = images['icon_no_login.png']

const SignInPrompt = observer(() => (
  <div className="flex w-full flex-col items-center gap-20 px-32 pt-80 text-center text-14 text-gray02">
    <Person className="size-80 text-dark06" strokeWidth={1} />
    {commonLocalized('please_sign_in')}
    <CommonButton
      look="clear"
      className="h-40 w-auto min-w-120 border border-main px-20 text-14"
      onClick={() => QVModuleService.pushPage('qv_login', 'LoginPage')}
    >
      {commonLocalized('sign_in')}
    </CommonButton>
  </div>
))
