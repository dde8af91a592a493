import { expect, test } from 'vitest'
import { asText } from './read'

test.each([
  [5e-7, '0.0000005'],
  [-1.25e-9, '-0.00000000125'],
  [1e21, '1000000000000000000000'],
  [25000.5, '25000.5'],
  [true, 'true'],
  ['5e-7', '5e-7'],
])('%j is read as the text %s', (value, text) => expect(asText(value)).toBe(text))

test('what is neither a text nor one word is none', () => {
  for (const value of [null, undefined, {}, []]) expect(() => asText(value)).toThrow('a text')
})
