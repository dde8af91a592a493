import type { People } from './People'

/** What became of a user's request for another authenticator. */
export interface AuthenticatorReset {
  state: 'review' | 'refused'
  time: number
  /** The reviewer's remark. */
  memo: string
  /** What the new authenticator app holds. */
  secret: string
}

/** By user id. */
export function createAuthenticatorResets(people: People, now: number): Map<string, AuthenticatorReset> {
  const filed = { time: now - 7_200_000, secret: 'KRSXG5CTMVRXEZLU' }
  const known: Record<string, AuthenticatorReset> = {
    google: { ...filed, state: 'refused', memo: 'The photo is blurred. Hold the document so that it can be read.' },
    device: { ...filed, state: 'review', memo: '' },
  }
  return new Map(
    Object.entries(known).map(([name, reset]) => [people.find(`${name}@example.com`)?.userId ?? '', reset]),
  )
}
