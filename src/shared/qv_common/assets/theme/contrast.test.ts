import { expect, test } from 'vitest'
import dark from './theme_dark.json'
import light from './theme_light.json'

const luminance = (colour: string) => {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => {
    const part = Number.parseInt(colour.slice(at, at + 2), 16) / 255
    return part <= 0.03928 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}
const contrast = (one: string, other: string) => {
  const [low = 0, high = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b)
  return (high + 0.05) / (low + 0.05)
}

test.each(Object.entries({ dark, light }))('in the %s appearance every text can be read', (_, colours) => {
  for (const text of ['white01', 'white02', 'gray02', 'gray01', 'dark06', 'red', 'green', 'yellow'] as const)
    for (const ground of ['dark01', 'dark02', 'dark03', 'dark04'] as const)
      expect(contrast(colours[text], colours[ground]), `${text} on ${ground}`).toBeGreaterThan(4.5)
  for (const text of ['white01', 'white02'] as const)
    expect(contrast(colours[text], colours.dark05), `${text} on a chosen chip`).toBeGreaterThan(4.5)
  for (const fill of ['main', 'redFill', 'greenFill'] as const)
    expect(contrast('#FFFFFF', colours[fill]), `a white label on ${fill}`).toBeGreaterThan(4.5)
})
