import { Localized } from 'qv_localizable/Localized'
import { beforeAll, expect, test, vi } from 'vitest'
import { HexColor } from './HexColor'
import { QVFormatterUtils } from './QVFormatterUtils'
import { StringUtil } from './StringUtil'

beforeAll(() => {
  vi.stubGlobal('document', { documentElement: {} })
  Localized.changeLocale('en')
})

test.each([
  ['999', '999'],
  ['1000', '1.00K'],
  ['1999', '1.99K'],
  ['2500000', '2.50M'],
  ['12345678912', '12.34B'],
  ['123.456789', '123.456'],
  ['1e-7', '0.00000'],
  ['-5000', '-5000'],
  ['-1234567.89', '-1234567'],
  ['--', '--'],
])('%s is shortened to %s', (text, short) => expect(StringUtil.formatUnit(text)).toBe(short))

test.each([
  ['0', '+0%'],
  ['1.25', '+1.25%'],
  ['-0.5', '-0.5%'],
  ['', '--'],
])('the change %j reads %s', (rate, text) => expect(StringUtil.formatRiseRate(rate)).toBe(text))

test.each([
  ['0.10000', 4, '0.1'],
  ['3', 2, '3'],
  ['100', 0, '100'],
  ['0.0109', 3, '0.01'],
  ['--', 2, ''],
])('%s with %i digits and without zeros at the end', (text, digits, cut) =>
  expect(StringUtil.withDecimal(text, digits, { filterZero: true })).toBe(cut),
)

test.each([
  ['1.2E-7', '0.000000120', '0.00000012'],
  ['1.23456E-7', '0.000000123456', '0.000000123456'],
  ['5e3', '5000', '5000'],
  ['12.50', '12.50', '12.50'],
  ['--', '--', '--'],
])('%s is %s in plain digits, or %s', (text, padded, plain) => {
  expect([StringUtil.convertAsOrigin(text), StringUtil.convertAsOrigin2(text)]).toEqual([padded, plain])
})

test("an amount field allows the decimals of the coin's smallest step", () => {
  const allows = (text: string, minUnit?: number) =>
    QVFormatterUtils.numberInputFormatter(2, { minUnit })(text) !== undefined
  expect([allows('1.23'), allows('1.234'), allows('1.2345', 0.0001), allows('1.', 1)]).toEqual([
    true,
    false,
    true,
    false,
  ])
})

test('colours for the native host have alpha first', () => {
  expect(HexColor.toHex('#1A2B3C')).toBe('#ff1a2b3c')
  expect(HexColor.fromHex('801A2B3C')).toBe('#1a2b3c80')
  expect(HexColor.fromHex('#1A2B3C')).toBe('#1a2b3c')
})
