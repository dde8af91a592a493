/** What a user reads, in the two languages that clients ask for; a plain text is the same in both. */
export type Text = string | { zh: string; en: string }

/** Why the exchange does not do something. The client shows the message. */
export class Refused extends Error {
  constructor(
    readonly code: string,
    readonly text: Text,
    /** What the client needs to go on, such as the proofs that are still missing. */
    readonly data?: unknown,
  ) {
    super(typeof text === 'string' ? text : text.en)
  }
}
