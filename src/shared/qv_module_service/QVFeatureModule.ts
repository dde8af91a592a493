import { QVDatabase } from 'qv_database/QVDatabase'
import type { Table } from 'qv_database/QVDBObject'
import { registerFeatureModule } from './registry'

/** What a module offers to others by name. */
export interface ModuleInterface {
  // biome-ignore lint/suspicious/noExplicitAny: callers know an interface by its name alone
  (...args: any[]): unknown
  /** The names under which a link gives the arguments, in their order. */
  argumentNames?: readonly string[]
  /** Links, scanned codes, web pages and chat partners may call it. */
  fromLinks?: boolean
}

export type PageParams = Record<string, unknown>
/** What a page may be opened with, as its record reads it. */
export type Given<Read extends (value: unknown) => unknown> = Partial<ReturnType<Read>>

/** Opens a page and ends with the value it was closed with. */
export interface ModulePage {
  // biome-ignore lint/suspicious/noExplicitAny: each page reads the parameters it knows
  (params: any): Promise<unknown>
  fromLinks?: boolean
}

/** Opens an interface or a page to links, whose arguments anyone may have written. */
export function fromLinks<T extends ModuleInterface | ModulePage>(open: T, ...argumentNames: string[]): T {
  return Object.assign(open, { fromLinks: true, argumentNames })
}

type Handler = (data: unknown) => void

/** A feature package as the others see it. Its object stays small: pages load when they are opened. */
export abstract class QVFeatureModule {
  abstract readonly moduleName: string
  readonly interfaces: Readonly<Record<string, ModuleInterface>> = {}
  readonly pages: Readonly<Record<string, ModulePage>> = {}
  /** The rows that this module keeps in the local database. */
  readonly dbSchemes: readonly Table[] = []
  private readonly observerHandles = new Map<string, Handler[]>()

  /**
   * Runs before the first screen is drawn, so it only registers. Others can call the module at once, whatever a module's
   * own set-up still waits for.
   */
  async setup(): Promise<void> {
    registerFeatureModule(this.moduleName, this)
    QVDatabase.sharedInstance.schemes.push(...this.dbSchemes)
  }

  /** Begins what the module loads and keeps fresh by itself. By then the first screen is there and the session known. */
  setupProvider(): unknown {
    return undefined
  }

  /** An interface by its name. Every module has "navigateToPage", unless it offers another under that name. */
  findInterface(name: string): ModuleInterface | undefined {
    if (Object.hasOwn(this.interfaces, name)) return this.interfaces[name]
    return name === 'navigateToPage' ? this.navigateToPage.bind(this) : undefined
  }

  findPage(name: string): ModulePage | undefined {
    return Object.hasOwn(this.pages, name) ? this.pages[name] : undefined
  }

  /** Nothing, not even a promise, for a page that the module does not have. */
  navigateToPage(pageName: string, params: PageParams = {}): Promise<unknown> | undefined {
    return this.findPage(pageName)?.(params)
  }

  addObserverHandle(eventName: string, handler: Handler): void {
    const handlers = this.observerHandles.get(eventName) ?? []
    if (!handlers.includes(handler)) this.observerHandles.set(eventName, [...handlers, handler])
  }

  removeObserverHandle(eventName: string, handler: Handler): void {
    const handlers = this.observerHandles.get(eventName) ?? []
    this.observerHandles.set(
      eventName,
      handlers.filter((one) => one !== handler),
    )
  }

  dispatchObserverEvent(data: unknown, eventName: string): void {
    for (const handler of this.observerHandles.get(eventName) ?? []) handler(data)
  }
}
