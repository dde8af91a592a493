/** Whether the client's lock stands before its user. What is private stays closed then: it would lie over the lock. */
export let isLocked = false

export function setLocked(now: { isLocked: boolean }): void {
  isLocked = now.isLocked
  if (!isLocked) return
  for (const dialog of document.querySelectorAll('dialog.chat, dialog.host')) dialog.dispatchEvent(new Event('cancel'))
}
