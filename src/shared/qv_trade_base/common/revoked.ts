/**
 * Cancels orders and renews their list, whatever the answer was: the list says what has become of them. It ends after
 * that, but at once when the cancel failed, so that it can be tried again. `drop` takes out what is cancelled for certain.
 */
export async function revoked(
  cancelled: Promise<boolean>,
  renew: () => Promise<unknown>,
  drop?: () => void,
): Promise<void> {
  const isDone = await cancelled
  if (isDone) drop?.()
  const renewed = renew()
  if (isDone) await renewed
}
