import { General } from 'qv_common/network/General'
import { expect, test } from 'vitest'
import { signIn, testExchange } from '../../forTests'

test('a statement reaches to days of one digit, as clients write them', async () => {
  await signIn(testExchange())
  const params = { operType: 'ex', dataType: '1', startDate: '2020-1-1 00:00:00', endTime: '2099-1-9 23:59:59' }
  expect((await General.doRequest('assets', 'getBill', params, (data) => data)).data).not.toEqual([])
})
