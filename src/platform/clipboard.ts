/** Puts a text on the system's clipboard, and tells whether it is there. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    // Addresses without TLS have no clipboard of the newer kind, and some browsers refuse it.
    const field = document.createElement('textarea')
    field.value = text
    field.style.position = 'fixed'
    document.body.append(field)
    field.select()
    const isCopied = document.execCommand('copy')
    field.remove()
    return isCopied
  }
}

/** The text on the clipboard, or nothing when it may not be read. */
export async function pasteText(): Promise<string | undefined> {
  return navigator.clipboard?.readText().catch(() => undefined)
}
