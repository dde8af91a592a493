/** Whether the client's lock stands before its user. What is private stays closed then: it would lie over the lock. */
export let isLocked = false

export function setLocked(now: { isLocked: boolean }): void {
  isLocked = now.isLocked
  if (!isLocked) return
  for (const dialog of windows()) dialog.dispatchEvent(new Event('cancel'))
}

const windows = () => [...document.querySelectorAll('dialog.chat, dialog.host')]

/** Closes what the phone's back means, if a window of this host lies over the client. */
export const closeWindow = (): boolean => windows().at(-1)?.dispatchEvent(new Event('cancel')) ?? false
