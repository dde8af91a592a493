import { pushPage } from 'qv_common/navigator/QVNavigator'
import { loginPageId } from '../utils/closeLogin'
import type { ForgetGoogleAuthProps } from './QVForgetGoogleAuthPage'
import type { LoginProps } from './QVLoginPage'
import type { SignupProps } from './QVSignupPage'
import type { SignVerifyProps } from './QVSignVerifyPage'
import type { VerifyProps } from './QVVerifyPage'

// The way from one page of this package to the next, whose code loads when it opens.

export const pushLoginPage = (props: LoginProps = {}): Promise<void> =>
  pushPage(
    'QVLoginPage',
    async () => {
      const { QVLoginPage } = await import('./QVLoginPage')
      return <QVLoginPage {...props} />
    },
    { pageId: props.fromSignup ? undefined : loginPageId, fullscreenDialog: true },
  )

export const pushVerifyPage = (props: VerifyProps): Promise<void> =>
  pushPage('QVVerifyPage', async () => {
    const { QVVerifyPage } = await import('./QVVerifyPage')
    return <QVVerifyPage {...props} />
  })

export const pushSignupPage = (props: SignupProps = {}): Promise<void> =>
  pushPage(
    'QVSignupPage',
    async () => {
      const { QVSignupPage } = await import('./QVSignupPage')
      return <QVSignupPage {...props} />
    },
    { pageId: props.fromRegisterReminder ? loginPageId : undefined },
  )

export const pushSignVerifyPage = (props: SignVerifyProps): Promise<void> =>
  pushPage('QVSignVerifyPage', async () => {
    const { QVSignVerifyPage } = await import('./QVSignVerifyPage')
    return <QVSignVerifyPage {...props} />
  })

export const pushForgetPasswordPage = (): Promise<void> =>
  pushPage('QVForgetPasswordPage', async () => {
    const { QVForgetPasswordPage } = await import('./QVForgetPasswordPage')
    return <QVForgetPasswordPage />
  })

export const pushForgetGoogleAuthPage = (props: ForgetGoogleAuthProps): Promise<void> =>
  pushPage(
    'QVForgetGoogleAuthPage',
    async () => {
      const { QVForgetGoogleAuthPage } = await import('./QVForgetGoogleAuthPage')
      return <QVForgetGoogleAuthPage {...props} />
    },
    { fullscreenDialog: true },
  )
