/** Each medal's colours, and what its sign shows. */
const looks: Record<string, [light: string, dark: string, shape: string]> = {
  12: ['#aeb6c2', '#6c7685', 'M24 15a9 9 0 1 0 0.01 0z'],
  13: ['#ffc56b', '#e5304c', 'M13 31l7-8 5 4 10-12M28 15h7v7'],
  14: ['#ffe08a', '#c98a12', 'M12 17l6 6 6-9 6 9 6-6-3 15H15z'],
  15: ['#8fd0ff', '#3d6bf2', 'M14 20l2-6h16l2 6M15 21v12h18V21M14 20h20'],
}

const ground = ([light, dark]: readonly string[]) =>
  `<linearGradient id="a" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>`

const svg = (content: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">${content}</svg>`

/** A medal's sign, or the frame that it lays around its owner's picture; nothing for an unknown one. */
export function medal(kind: string, index: string): string | undefined {
  const look = looks[index]
  if (!look) return
  if (kind === 'frame')
    return svg(
      `${ground(look)}<rect x="1.5" y="1.5" width="45" height="45" rx="7" fill="none" stroke="url(#a)" stroke-width="3"/>${
        index === '12' ? '' : '<path d="M17 0h14l-7 9z" fill="url(#a)"/>'
      }`,
    )
  return svg(`${ground(look)}<circle cx="24" cy="24" r="23" fill="url(#a)"/>
<path d="${look[2]}" fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>`)
}
