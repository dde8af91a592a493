import type { User } from './world/users'
import type { World } from './world/World'

/** A refusal that the client shows. */
export class Refused extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

/** One call of a client: what it sends, and who sends it. */
export interface Call {
  world: World
  /** The parameters, decrypted; none of them is missing where the client sent an empty text. */
  values: Record<string, string>
  /** The signed-in user. Asking for it without a session refuses the call with "1003". */
  readonly user: User
  /** The signed-in user, if there is one. */
  readonly guest?: User
}

/** Answers one call with its data, or throws a refusal. */
export type Method = (call: Call) => unknown
