import { readdirSync } from 'node:fs'
import type { Method } from './call'

export type Family = 'main' | 'futures' | 'contract'

/** What a path means. */
export interface Route {
  family: Family
  /** The back end that answers: a host of the main API, or a module of a contract API. */
  host: string
  method: string
  area: string
  rest: string[]
}

/** Back ends whose name for clients is not the one in their path. */
const names: Record<string, string> = {
  '': 'vip',
  'contract/user': 'vipContract',
  'contract/asset': 'contractAssets',
  contractV2: 'contract2Assets',
  kyc: 'newkyc',
}
const patterns: [RegExp, Family, (groups: Record<string, string>) => string][] = [
  [/^\/api\/m\/V1_6\/(?<host>contract|market|internal)\/(?<method>.+)$/, 'contract', ({ host = '' }) => host],
  [/^\/(?:(?<area>\w+)\/)?Server\/app\/v1\/(?<host>\w+)\/(?<method>.+)$/, 'futures', ({ host = '' }) => host],
  [/^\/(?:(?<area>\w+)\/)?api\/public\/v1\/(?<method>.+)$/, 'futures', () => 'public'],
  [/^\/data\/(?<method>.+)$/, 'main', () => 'ticker'],
  [/^\/api\/(?:m|web)\/(?:(?<host>.+)\/)?V[\d_]+\/(?<method>.+)$/, 'main', ({ host = '' }) => names[host] ?? host],
]

export function routeOf(path: string): Route | undefined {
  for (const [pattern, family, hostOf] of patterns) {
    const { groups } = pattern.exec(path) ?? {}
    if (!groups) continue
    const [method = '', ...rest] = (groups.method ?? '').split('/')
    return { family, host: hostOf(groups), method, area: groups.area ?? '', rest }
  }
}

// A family is a folder, a back end is a file in it, or a folder of files when it has many calls, and a call is an
// exported function of its name. New files are found by themselves.
const methods = new Map<string, Method>()
/** They share the path /api/m/V1_6/, and no method's name is used twice. */
const together = ['trans', 'analysis', 'news', 'newgrid']
for (const family of ['main', 'futures', 'contract'])
  for (const file of readdirSync(new URL(`./${family}/`, import.meta.url), { recursive: true }) as string[]) {
    const [, host = ''] = /^(\w+)(?:[\\/]\w+)?\.ts$/.exec(file) ?? []
    if (!host) continue
    const calls: Record<string, Method> = await import(
      /* @vite-ignore */ new URL(`./${family}/${file}`, import.meta.url).href
    )
    const name = family === 'main' && together.includes(host) ? 'vip' : host
    for (const [method, answer] of Object.entries(calls)) methods.set(`${family} ${name} ${method}`, answer)
  }

export const findMethod = ({ family, host, method }: Route): Method | undefined =>
  methods.get(`${family} ${host} ${method}`)
