/** Whether this server plays the chats. Those of a real exchange are in its app alone. */
export let hasChats = true

/** Keys and secrets that a native app would hold; the simulated exchange knows the other halves. */
export async function getSettings(): Promise<unknown> {
  const { hasChats: has, ...settings } = await (await fetch('/host/settings')).json()
  hasChats = has
  return settings
}
