import { expect, test } from 'vitest'
import { TabController } from './TabController'

test('only a tab of the list is chosen, and another number of tabs begins at the first', () => {
  const tabs = new TabController(2)
  tabs.setLength(3)
  for (const outside of [-1, 3]) tabs.select(outside)
  expect(tabs).toMatchObject({ index: 2, position: 2 })
  tabs.setLength(4)
  expect(tabs).toMatchObject({ index: 0, position: 0 })
  tabs.select(3)
  tabs.setLength(4)
  expect(tabs.index).toBe(3)
})
