import type { Words } from './seed/content'
import type { Text } from './world/Refused'
import type { User } from './world/users'
import type { World } from './world/World'

/** One call of a client: what it sends, and who sends it. */
export interface Call {
  world: World
  /** The parameters, decrypted. A list is its items, joined with ",". */
  values: Record<string, string>
  /** A parameter that must be there, and be one of the choices if there are any. Refuses the call otherwise. */
  need(name: string, ...choices: string[]): string
  /** The files of an upload. */
  files: File[]
  /** The area of a contract call: "usdt", "dq" or ''. */
  area: string
  /** What follows the method's name in the path: the symbol of `funding/BTC_USDT`. */
  rest: string[]
  /** The client shows Chinese; everything else is answered in English. */
  isChinese: boolean
  /** The main API is told no other language than Chinese: whether it is another one than English, the browser says. */
  language: keyof Words
  /** The signed-in user. Asking for it without a session refuses the call with "1003". */
  readonly user: User
  /** The signed-in user, if there is one. */
  readonly guest?: User
  /** The user whose password was right; some calls serve them before the sign-in is complete. */
  readonly halfUser: User
  /** The mark of the device that calls. */
  readonly device: string
  /** The token of this call, or ''. */
  readonly token: string
  /** What the client shows when the call has worked; set another one where the user wants to know more. */
  message: Text
  /** Signs a user in on a device and gives the new session's token; a half one does not sign in yet. */
  signIn(user: User, device: { id: string; name: string }, options?: { isHalf?: boolean }): string
}

/** Answers one call with its data, or throws a `Refused`. Asynchronous answers are fine. */
export type Method = (call: Call) => unknown
