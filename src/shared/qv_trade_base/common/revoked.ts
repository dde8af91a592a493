/**
 * Cancels orders and renews their list, whatever the answer was: the list says what has become of them. It ends after
 * that, but at once when the cancel failed, so that it can be tried again.
 */
export async function revoked(cancelled: Promise<boolean>, renew: () => Promise<unknown>): Promise<void> {
  const isDone = await cancelled
  const renewed = renew()
  if (isDone) await renewed
}
