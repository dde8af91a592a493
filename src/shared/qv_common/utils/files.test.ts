import { zipSync } from 'fflate'
import { files } from 'platform/files'
import { expect, test } from 'vitest'
import { testHost } from '../../../../host/forTests'
import * as qv_files from '../../../../host/qv_files'
import { FileSizeUtil } from './FileSizeUtil'
import { FileUtils } from './FileUtils'

test.each([
  [0, '0B'],
  [1023, '1023B'],
  [1024, '1KB'],
  [1034, '1KB'],
  [1100, '1.07KB'],
  [1536, '1.50KB'],
  [1048576, '1MB'],
])('%i bytes are %s', (size, text) => {
  expect(FileSizeUtil.getRollupSize(size)).toBe(text)
})

test('an archive is unpacked into its folder and nowhere else', async () => {
  testHost({ qv_files })
  const bytes = new Uint8Array([1])
  const names = ['index.html', './js/app.js', '../evil', 'js/../../evil', '/evil', '..\\evil', 'C:\\evil', 'empty/']
  await files.save(
    '/a.zip',
    zipSync(Object.fromEntries(names.map((name) => [name, name === 'empty/' ? new Uint8Array() : bytes]))),
  )
  await FileUtils.unzip('/a.zip', '/apps/8')
  const written = await Promise.all(
    ['/apps/8/index.html', '/apps/8/js/app.js', '/apps/evil', '/evil', '/apps/8/evil', '/apps/8/..\\evil'].map(
      files.open,
    ),
  )
  expect(written.map((file) => file?.size)).toEqual([1, 1, undefined, undefined, undefined, undefined])
  await FileUtils.unzip('/none.zip', '/apps/9')
})
