import { newcomer, noIdentity, type User } from '../world/users'

const phone = (number: string, countryCode = '+86') => ({ countryCode, mobileNumber: number })
const google = { googleSecret: 'JBSWY3DPEHPK3PXP' }
const nguyen = { realName: 'Nguyen Van An', country: 'Viet Nam', countryCode: '+84', cardType: '3', cardId: 'C1234567' }
const wang = { ...noIdentity, realName: '王小明', cardId: 'E12345678' }
const modes = (mode: string) => ({ withdrawAuthenType: mode, tradeAuthenType: mode })

/** Everyone whom the exchange knows from the start, in the order of their ids. Each signs in as NAME@example.com. */
export function knownPeople(now: number): [name: string, about?: Partial<User>][] {
  const reset = { time: now - 7_200_000, secret: 'KRSXG5CTMVRXEZLU' }
  const refused = {
    ...reset,
    state: 'refused' as const,
    memo: 'The photo is blurred. Hold the document so that it can be read.',
  }
  const review = { ...reset, state: 'review' as const, memo: '' }
  return [
    ['full', { ...phone('13800000001'), ...google, ...modes('3'), vipLevel: 5, isTalent: true, invitedBy: '10013' }],
    ['new', newcomer],
    ['sms', { ...phone('13800000003'), asksSmsCode: true, invitedBy: '10001' }],
    ['google', { ...google, asksGoogleCode: true, authenticatorReset: refused }],
    [
      'device',
      {
        ...phone('13800000005'),
        ...google,
        authenticatorReset: review,
        asksSmsCode: true,
        asksGoogleCode: true,
        signInRule: 'device',
      },
    ],
    ['captcha', { signInRule: 'captcha' }],
    ['closed', { signInRule: 'closed' }],
    ['phone', { ...phone('13800000002'), userName: '13800000002', email: '', withdrawAuthenType: '2' }],
    ['viet', { invitedBy: '10001', ...phone('900000001', '+84'), identity: { ...noIdentity, ...nguyen } }],
    ['review', { verification: 1, invitedBy: '10001' }],
    ['refused', { verification: 3, identity: { ...wang, failReason: 'The photo of the back is blurred.' } }],
    ['stateless', { identity: wang }],
    ['shop2', { merchantType: 2 }],
    ['shop3', { merchantType: 3 }],
    ['shop4', { merchantType: 4 }],
    ['busy1'],
    ['busy3'],
    ['white', { addressWhiteMode: true, isWhite: true }],
    ['margin'],
    ['contest'],
  ]
}
