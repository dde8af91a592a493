/** Puts a text on the system's clipboard. */
export async function copyText(text: string): Promise<void> {
  if (navigator.clipboard) {
    await navigator.clipboard.writeText(text)
    return
  }
  // Addresses without TLS have no clipboard of the newer kind.
  const field = document.createElement('textarea')
  field.value = text
  field.style.position = 'fixed'
  document.body.append(field)
  field.select()
  document.execCommand('copy')
  field.remove()
}

/** The text on the clipboard, or nothing when it may not be read. */
export async function pasteText(): Promise<string | undefined> {
  return navigator.clipboard?.readText().catch(() => undefined)
}
