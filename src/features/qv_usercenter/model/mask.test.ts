import { expect, test } from 'vitest'
import { maskAccount, maskDocument, maskName, maskOwnAccount } from './mask'

test.each([
  [maskAccount, '13800000001', '13****001'],
  [maskAccount, 'someone@example.co.id', 'so***@***.id'],
  [maskAccount, 'ninechars', 'ni****'],
  [maskOwnAccount, 'abcdefghijk', 'abc***ijk'],
  [maskOwnAccount, 'abcdef@example.com', 'ab***@example.com'],
  [maskOwnAccount, 'a@b.c', 'a***@b.c'],
  [maskName, '张三丰', '张**'],
  [maskName, '', ''],
  [maskDocument, 'ab', '**'],
  [maskDocument, 'abc', 'a*c'],
  [maskDocument, 'abcde', 'a*de'],
  [maskDocument, 'ABCDEFGHIJKLMNOPQR', 'AB***QR'],
])('%o hides %s as %s', (mask, text, hidden) => expect(mask(text)).toBe(hidden))
