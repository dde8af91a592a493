export type Chance = () => number

/**
 * Numbers from 0 to 1 that look like chance and are the same for the same seed and purpose. Each purpose has a generator
 * of its own, so that one draw more in one place changes nothing elsewhere.
 */
export function chance(seed: number, purpose: string): Chance {
  let state = seed
  for (const letter of purpose) state = Math.imul(state ^ letter.charCodeAt(0), 0x5bd1e995) ^ (state >>> 13)
  return () => {
    state = (state + 0x6d2b79f5) | 0
    return scatter(state)
  }
}

/** A seed of its own for each purpose. */
export const seedFor = (seed: number, purpose: string): number => Math.floor(chance(seed, purpose)() * 2 ** 31)

/** A number from 0 to 1 that belongs to a whole number. */
export function scatter(number: number): number {
  let mixed = Math.imul(number ^ (number >>> 15), 1 | number)
  mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
  return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
}
