import { expect, test } from 'vitest'
import { testHost } from '../../host/forTests'
import { deviceInfo } from './device'

test('a device that the host fails to name has no name', async () => {
  testHost({
    qv_device: {
      getDeviceInfo: () => {
        throw new Error('Not permitted')
      },
    },
  })
  expect(await deviceInfo()).toEqual({ id: '', name: '' })
})
