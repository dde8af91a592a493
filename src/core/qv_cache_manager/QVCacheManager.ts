import { preferences } from 'platform/preferences'
import type { Read } from 'platform/read'

const prefix = 'qv_super_simplecache'
const foreverPrefix = '#forever#'
const lifetime = 70 * 24 * 60 * 60 * 1000

/**
 * Small values kept between runs: what JSON can hold, under a key. An ordinary value expires 70 days after it was
 * saved; a forever value never does, and is another value than the ordinary one of the same key.
 */
class QVCacheManager {
  getData(key: string, defaultValue?: string): string
  getData(key: string, defaultValue: number): number
  getData(key: string, defaultValue: boolean): boolean
  getData<T>(key: string, defaultValue: T): T
  getData(key: string, defaultValue: unknown = ''): unknown {
    const text = preferences.read(prefix + key)
    const [head, expiry] = /^#(\d+)#/.exec(text) ?? []
    if (!head) return defaultValue
    if (Number(expiry) >= Date.now()) return JSON.parse(text.slice(head.length))
    preferences.remove(prefix + key)
    return defaultValue
  }

  /** An ordinary value that is JSON or, as most are, a text of it; nothing without one, and when it can't be read. */
  read<T>(key: string, reader: Read<T>): T | undefined {
    try {
      const kept = this.getData<unknown>(key, '')
      if (kept) return reader(typeof kept === 'string' ? JSON.parse(kept) : kept)
    } catch (error) {
      console.warn(`What was kept as ${key} is of no use. ${error}`)
    }
  }

  saveData(key: string, value: unknown): void {
    this.saveJson(key, JSON.stringify(value))
  }

  /** A value that is written already, where the writing of its numbers matters. */
  saveJson(key: string, json: string): void {
    preferences.write(prefix + key, `#${Date.now() + lifetime}#${json}`)
  }

  getForeverData(key: string, defaultValue: string): string
  getForeverData(key: string, defaultValue: number): number
  getForeverData(key: string, defaultValue: boolean): boolean
  getForeverData<T>(key: string, defaultValue: T): T
  getForeverData(key: string): unknown
  getForeverData(key: string, defaultValue?: unknown): unknown {
    const text = preferences.read(foreverPrefix + key)
    return text ? JSON.parse(text) : defaultValue
  }

  saveForeverData(key: string, value: unknown): void {
    preferences.write(foreverPrefix + key, JSON.stringify(value))
  }

  removeForeverData(key: string): void {
    preferences.remove(foreverPrefix + key)
  }

  /** Removes all forever values whose keys begin so. */
  removeForeverDataOf(beginning: string): void {
    for (const key of preferences.keys()) if (key.startsWith(foreverPrefix + beginning)) preferences.remove(key)
  }

  /** A list of texts does not expire. */
  getListData(key: string): string[] {
    const text = preferences.read(prefix + key)
    return text.startsWith('[') ? JSON.parse(text) : []
  }

  /** An empty list leaves the one that is kept. */
  saveListData(key: string, list: readonly string[]): void {
    if (list.length > 0) preferences.write(prefix + key, JSON.stringify(list))
  }

  /** Removes the ordinary values and the lists; forever values stay. */
  clearData(): void {
    for (const key of preferences.keys()) if (key.startsWith(prefix)) preferences.remove(key)
  }
}

export const defaultQVCacheManager = new QVCacheManager()
