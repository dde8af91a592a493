/** What HTML says, on one line: for rows that tell what a notice or an article is about. */
export function plainText(html: string): string {
  // What stands in blocks of its own is set apart.
  const spaced = html.replace(/<(br|\/(p|div|li|tr|td|h\d))\b/gi, ' $&')
  const { body } = new DOMParser().parseFromString(spaced, 'text/html')
  return body.textContent.replace(/\s+/g, ' ').trim()
}
