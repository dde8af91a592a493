type Inside = Node | string | false | undefined

/** A DOM element with its properties and what stands in it. */
export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  about: Partial<HTMLElementTagNameMap[Tag]> = {},
  ...inside: Inside[]
): HTMLElementTagNameMap[Tag] {
  const made = Object.assign(document.createElement(tag), about)
  made.append(...inside.filter((one) => one !== false && one !== undefined))
  return made
}
