import type { Method } from '../../call'
import { address } from '../../shared/addresses'

const web = address('www')

/** Switches and addresses for all clients. Nothing comes after a question mark: clients put their own there. */
const settings: [key: string, value: string, des: string][] = [
  ['visitBaseDomain', 'example.org', 'The domain of the web pages'],
  ['visitBaseDomainApp', web, 'Web pages inside the client'],
  ['shareBaseDomainApp', web, 'Invitations'],
  ['appDownloadUrl', `${web}/download`, 'Printed on posters'],
  ['agreementUrl', `${web}/agreement`, 'Terms of use'],
  ['onlineServiceUrl', `${web}/service`, 'Customer service'],
  ['helpUrl', `${web}/help`, 'Help centre'],
  ['verifierUrl', `${web}/authenticator`, 'How to use an authenticator app'],
  ['GoogleLoginSwitch', '1/0.0.1', 'Google sign-in, and the version in which it is hidden'],
  ['AndroidGoogleLogin', '1', 'Google sign-in on Android'],
  ['facebookLoginSwitch', '0', 'Facebook sign-in'],
]

export const getSysConfig: Method = () => ({
  sysConfigs: settings.map(([key, value, des]) => ({ key, value, des })),
})
