/** Whether this server plays the chats. Those of a real exchange are in its app alone. */
export let hasChats = true

/** Keys and secrets that a native app would hold; the simulated exchange knows the other halves. */
export async function getSettings(): Promise<unknown> {
  const reply = await fetch('/host/settings')
  // Unlike a refusal, a gateway's error passes.
  if (reply.status >= 500) throw new Error(`NetworkError: ${reply.status}`)
  const { hasChats: has, ...settings } = await reply.json()
  hasChats = has
  return settings
}
