// Adds texts to a package in all four languages at once, or changes them; the files stay sorted by key.
//   node tools/text.mjs qv_login <<'TEXTS'
//   { "login.title": ["登录", "Sign in", "Masuk", "Đăng nhập"], "old_key": null }
//   TEXTS
// The order is Chinese, English, Indonesian, Vietnamese. A point in a key leads into an inner object; null
// takes a text away.
import { closeSync, existsSync, mkdirSync, openSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { setTimeout } from 'node:timers/promises'

const [name] = process.argv.slice(2)
if (!name || process.stdin.isTTY) {
  console.log(readFileSync(import.meta.filename, 'utf8').replaceAll(/^\/\/ ?|^import[\s\S]*/gm, ''))
  process.exit(1)
}
const folder = readdirSync('src')
  .map((layer) => `src/${layer}/${name}`)
  .find(existsSync)
if (!folder) throw new Error(`There is no package ${name}`)
const texts = JSON.parse(readFileSync(0, 'utf8'))
const lock = `${folder}/.texts-lock`
for (let tries = 0; ; tries++)
  try {
    closeSync(openSync(lock, 'wx'))
    break
  } catch (error) {
    if (tries > 100) throw error
    await setTimeout(50)
  }

const sorted = (value) =>
  typeof value === 'object'
    ? Object.fromEntries(
        Object.entries(value)
          .sort(([a], [b]) => (a < b ? -1 : 1))
          .map(([key, inner]) => [key, sorted(inner)]),
      )
    : value
try {
  mkdirSync(`${folder}/assets/locale`, { recursive: true })
  for (const [index, language] of ['zh', 'en', 'id', 'vi'].entries()) {
    const file = `${folder}/assets/locale/i18n_${language}.json`
    const all = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}
    for (const [key, values] of Object.entries(texts)) {
      const path = key.split('.')
      const last = path.pop()
      let at = all
      for (const part of path) at = at[part] ??= {}
      if (values === null) delete at[last]
      else if (typeof values[index] !== 'string') throw new Error(`${key} needs four texts`)
      else at[last] = values[index]
    }
    writeFileSync(file, `${JSON.stringify(sorted(all), null, 2)}\n`)
  }
} finally {
  rmSync(lock)
}
