import { expect, test } from 'vitest'
import { ThemeManager } from './ThemeManager'

test('the appearance is dark until the user chooses another, which is kept', () => {
  ThemeManager.init()
  expect(ThemeManager.style).toBe('dark')
  ThemeManager.changeTheme('light')
  ThemeManager.style = 'dark'
  ThemeManager.init()
  expect(ThemeManager.style).toBe('light')
  const dark = ThemeManager.colors('qv_common.white01', { themeStyle: 'dark' })
  expect(ThemeManager.colors('qv_common.white01')).not.toBe(dark)
  expect(() => ThemeManager.colors('qv_common')).toThrow()
})

test('every colour stands in both appearances, as hexadecimal digits', () => {
  const files = import.meta.glob<object>('/src/*/*/assets/theme/theme_*.json', { eager: true, import: 'default' })
  const keys = (colours: object, path = ''): string[] =>
    Object.entries(colours).flatMap(([key, colour]) =>
      typeof colour === 'object'
        ? keys(colour, `${path}${key}.`)
        : /^(#|0x)?([0-9a-f]{6}|[0-9a-f]{8})$/i.test(colour)
          ? path + key
          : `${path}${key} is ${colour}`,
    )
  for (const [file, colours] of Object.entries(files))
    expect(keys(colours).sort(), file).toEqual(keys(files[file.replace('_dark', '_light')] ?? {}).sort())
})
