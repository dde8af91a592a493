import { gzipSync } from 'node:zlib'

/** What a subscriber has not been told yet. */
export type News = () => string[]

/** The frames of one moment. Each is written and zipped once, however many subscribers it goes to. */
export class Frames {
  #texts = new Map<string, string>()
  #zipped = new Map<string, Uint8Array>()

  /** A new moment begins. */
  renew(): void {
    this.#texts = new Map()
    this.#zipped = new Map()
  }

  /** Follows what a topic shows: a frame goes out when it is another one than the last. */
  follow(topic: string, make: () => object): News {
    let last: string | undefined
    return () => {
      const text = this.#texts.get(topic) ?? JSON.stringify(make())
      this.#texts.set(topic, text)
      if (text === last) return []
      last = text
      return [text]
    }
  }

  zip(text: string): Uint8Array {
    const known = this.#zipped.get(text)
    if (known) return known
    const zipped = gzipSync(text, { level: 1, memLevel: 4, windowBits: 11 })
    this.#zipped.set(text, zipped)
    return zipped
  }
}
