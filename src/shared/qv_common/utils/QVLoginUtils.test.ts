import { expect, test } from 'vitest'
import { QVLoginUtils } from './QVLoginUtils'

const { isValidatePassword, isValidatePhone, isValidateEmail } = QVLoginUtils

test.each([
  [isValidatePassword, ['Abcdefg1', 'abcdef.12'], ['abcdefg1', 'Abc.e1!', 'abcdef_12']],
  [(text: string) => isValidatePhone(text, '+86'), ['13800000001', '138000000012'], ['1380000000', '1380000000a']],
  [(text: string) => isValidatePhone(text, '+001'), ['12345', '13800000001'], ['1234', '138000000012', '+12345']],
  [isValidateEmail, ['a.b@mail.com', 'a@my-mail.co.uk'], ['a b@mail.com', 'a@mail', 'mail.com', 'a@mail.com ']],
])('%o', (isGood, good, bad) => {
  expect(good.filter((text) => !isGood(text))).toEqual([])
  expect(bad.filter((text) => isGood(text))).toEqual([])
})
