/** What the browser cannot keep (no storage, or no room) lasts as long as the page. */
const memory = new Map<string, string>()

function stored(): Storage | undefined {
  try {
    return globalThis.localStorage
  } catch {
    return undefined
  }
}

/** Small texts that stay on the device, shared by all windows of the client. */
export const preferences = {
  read: (key: string): string => memory.get(key) ?? stored()?.getItem(key) ?? '',
  write(key: string, text: string): void {
    try {
      localStorage.setItem(key, text)
      memory.delete(key)
    } catch {
      memory.set(key, text)
    }
  },
  remove(key: string): void {
    memory.delete(key)
    stored()?.removeItem(key)
  },
  keys: (): string[] => [...memory.keys(), ...Object.keys(stored() ?? {})],
}
