import { expect, test } from 'vitest'
import { AppLifecycleStateEvent, EventBus } from './EventBus'

class Moved {
  constructor(readonly index: number) {}
}

test('listeners hear what was fired since they came, in order, after the firing code', async () => {
  const bus = new EventBus()
  const heard: unknown[] = []
  bus.fire(new Moved(0))
  const end = bus.on(Moved, ({ index }) => heard.push(index))
  bus.on(AppLifecycleStateEvent, ({ state }) => heard.push(state))
  bus.fire(new Moved(1))
  bus.fire(new AppLifecycleStateEvent('paused'))
  bus.fire(new Moved(2))
  expect(heard).toEqual([])
  await null
  expect(heard).toEqual([1, 'paused', 2])
  bus.fire(new Moved(3))
  end()
  await null
  expect(heard).toHaveLength(3)
})
