import { expect, test } from 'vitest'
import { SignInReply } from './actions/completeSignIn'
import { SecondStep } from './model/SecondStep'

test('the second step takes its values as any kind of JSON', () => {
  const userInfo = { userId: 10003, mobile: 13800000003, countryCode: 86 }
  const step = SecondStep({ login2: { needDynamicCode: 1, needGoogleCode: '1' }, userInfo, token: 'half' })
  expect(step).toMatchObject({
    needs: { needDynamicCode: true, needGoogleCode: true },
    userId: '10003',
    mobile: '13800000003',
    countryCode: '86',
  })
})

test.each([
  ['a token', { userInfo: { userId: '1' } }],
  ['a token that says something', { userInfo: { userId: '1' }, token: '' }],
  ['a user', { userInfo: {}, token: 'token' }],
])('nobody is signed in without %s', (_, reply) => {
  expect(() => SignInReply(reply)).toThrow()
})
