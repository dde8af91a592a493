import { noOtherUser } from '../model/currentUser'

let isAsked = true

/**
 * Sends what the user has not asked for, such as a list that is renewed after a payment. They hear nothing of the calls that
 * `send` begins at once: "No connection" would take the place of the payment's own end.
 */
export function unasked<T>(send: () => T): T {
  const before = isAsked
  isAsked = false
  try {
    return send()
  } finally {
    isAsked = before
  }
}

/** Taken when a call begins: tells later whether its end may be said, since it was asked for, and by no other user. */
export function awaited(): () => boolean {
  const [wasAsked, mayHear] = [isAsked, noOtherUser()]
  return () => wasAsked && mayHear()
}
