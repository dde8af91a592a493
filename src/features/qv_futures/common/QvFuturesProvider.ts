import { observed } from 'platform/PageState'
import type { AreaType } from './areas'
import { untilLoaded } from './untilLoaded'

let instance: QvFuturesProvider | undefined

/** What all contract pages share. */
export class QvFuturesProvider {
  static get shareInstance(): QvFuturesProvider {
    instance ??= observed(new QvFuturesProvider())
    return instance
  }

  /** The area that is looked at; the contract sockets follow it. */
  areaType: AreaType = 'U'
  /** How many of the lists have come: what was read on the device before may be incomplete. */
  loadedTables = 0

  /** Fetches the lists that all contract pages read on the device; what is missing is tried again. */
  async setup(): Promise<void> {
    const { tables } = await import('./FuturesConfigRemoteService')
    const missing = new Set(Object.values(tables))
    await untilLoaded(async () => {
      for (const load of [...missing]) {
        if (!(await load())) continue
        missing.delete(load)
        this.loadedTables++
      }
      return missing.size === 0
    })
  }
}
