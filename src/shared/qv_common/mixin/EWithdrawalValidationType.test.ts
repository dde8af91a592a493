import { expect, test } from 'vitest'
import { checksToPass, missingChecks, type SecurityUser } from './EWithdrawalValidationType'

const all: SecurityUser = { isHadSecurePassword: '1', googleAuth: '1', mobileNumber: '', email: 'a@b.c' }
const asked = (...check: Parameters<typeof checksToPass>) =>
  Object.entries(checksToPass(...check)).flatMap(([name, needed]) => (needed ? [name] : []))

test.each([
  ['0', ['needDynamic']],
  ['1', ['needPwd', 'needDynamic']],
  ['2', ['needPwd', 'needGoogle']],
  ['3', ['needPwd', 'needDynamic', 'needGoogle']],
  ['7', ['needPwd']],
])('a withdrawal in mode %s asks for %o', (withdrawAuthenType, checks) =>
  expect(asked({ ...all, withdrawAuthenType }, true)).toEqual(checks),
)

test('other actions ask for what is wanted and set up', () => {
  expect(asked({ withdrawAuthenType: '3', mobileNumber: '1' }, false)).toEqual(['needDynamic'])
  expect(asked({ ...all, withdrawAuthenType: '0' }, false, { needPwd: false })).toEqual(['needDynamic', 'needGoogle'])
})

test('what a withdrawal takes must be set up first, the last one named is set up first', () => {
  expect(missingChecks({ withdrawAuthenType: '3' })).toEqual(['password', 'dynamicCode', 'google'])
  expect(missingChecks({ withdrawAuthenType: '2', isHadSecurePassword: '1' })).toEqual(['google'])
  expect(missingChecks({ withdrawAuthenType: '1' })).toEqual([])
})
