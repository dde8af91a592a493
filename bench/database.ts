import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'

const pairs = Array.from({ length: 1000 }, (_, index) => {
  const columns = Object.entries(QVTransPairsModel.columns)
  const row = Object.fromEntries(columns.map(([name, type]) => [name, type === 'TEXT' ? `${name}${index}` : index]))
  return row as QVTransPairsModel
})

/** The longest time for which nothing else could run while something is done: a frame due then comes late. */
async function longestHold(act: () => Promise<unknown>): Promise<number> {
  const { port1, port2 } = new MessageChannel()
  let longest = 0
  let last = performance.now()
  port1.onmessage = () => {
    const now = performance.now()
    longest = Math.max(longest, now - last)
    last = now
    port2.postMessage('')
  }
  port2.postMessage('')
  await act()
  port1.close()
  return longest
}

async function write(): Promise<{ took: number; hold: number; idle: number }> {
  const idle = await longestHold(() => new Promise((end) => setTimeout(end, 150)))
  const start = performance.now()
  const hold = await longestHold(() => QVTransPairsModelEx.deleteAndUpdate(pairs))
  return { took: performance.now() - start, hold, idle }
}
await write()
Object.assign(window, { write })
