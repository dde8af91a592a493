import type { Context } from 'hono'
import { readJson } from 'platform/json'
import { checkContract, createToken, markOf, readSigned, readToken } from './auth'
import { type Call, Refused } from './call'
import type { Keys } from './keys'
import { type Family, findMethod, type Route } from './methods'
import type { Trouble } from './trouble'
import type { User } from './world/users'
import type { World } from './world/World'

/** Services of other makers, which know neither the common parameters nor the signature. */
const unsignedHosts = ['information', 'legendtrading']
const unsignedMethods = ['getMarketList', 'getCurrencyList', 'getFeeRatioList', 'getMargin', 'getFundingRate']

type Json = Record<string, unknown>
const envelopes: Record<Family, (code: string | undefined, message: string, data: unknown) => Json> = {
  main: (code = '1000', message, datas) => ({ resMsg: { code, message }, datas }),
  futures: (code = '10000', desc, data) => ({ code, desc, data }),
  contract: (code = '0', message, data) => ({ code, message, data }),
}

/** What a request carries: its parameters as they are, and its files. */
async function readRequest({ req }: Context): Promise<{ params: Json; files: File[] }> {
  if (req.method === 'GET') return { params: req.query(), files: [] }
  if (req.header('content-type')?.includes('json')) {
    const body = readJson((await req.text()) || '{}')
    if (typeof body !== 'object' || !body || Array.isArray(body)) throw new Refused('1001', 'The body is no map')
    return { params: body as Json, files: [] }
  }
  const fields = Object.entries(await req.parseBody({ all: true })).map(
    ([name, value]) => [name, [value].flat()] as const,
  )
  const params = fields.flatMap(([name, [value]]) => (typeof value === 'string' ? [[name, value]] : []))
  return {
    params: Object.fromEntries(params),
    files: fields.flatMap(([, values]) => values.filter((value) => value instanceof File)),
  }
}
const texts = (params: Json) =>
  Object.fromEntries(Object.entries(params).map(([name, value]) => [name, String(value ?? '')]))

/** Checks what the back end of the call checks, and gives the plain parameters with the session's token. */
function check(keys: Keys, c: Context, { family, host, method }: Route, params: Json, path: string) {
  if (family === 'main') {
    const values = unsignedHosts.includes(host) ? texts(params) : readSigned(keys, texts(params))
    return { values, token: values.token ?? '', isChinese: values.lang === '1' }
  }
  const { token = '', timestamp, sign, lan = '', authorization = '' } = c.req.header()
  const isOpen = unsignedMethods.includes(method) || path.startsWith('/api/public/v1/')
  if (family === 'contract') checkContract(keys, { token: authorization, timestamp, sign }, `/${path}`, params)
  else if (!isOpen) checkContract(keys, { token, timestamp, sign }, path, params)
  return {
    values: texts(params),
    token: family === 'contract' ? authorization : token,
    isChinese: /^(cn|zh)/.test(lan),
  }
}

/** Answers one call of a client as its back end would. */
export async function answer(
  c: Context,
  world: World,
  keys: Keys,
  route: Route,
  path: string,
  trouble?: Trouble,
): Promise<Response> {
  const envelope = envelopes[route.family]
  try {
    if (trouble?.as === 'refuse') throw new Refused(trouble.code ?? '2000', trouble.message ?? 'It does not work now')
    const run = findMethod(route)
    if (!run) throw new Refused('1002', `The exchange does not know ${route.family} ${route.host} ${route.method}`)
    const { params, files } = await readRequest(c)
    const { values, token, isChinese } = check(keys, c, route, params, path)
    const session = readToken(keys, token, world.people)
    const need = (user?: User): User => {
      if (user) return user
      throw new Refused('1003', isChinese ? '请重新登录' : 'Please sign in again')
    }
    const call: Call = {
      ...{ world, values, files, token, area: route.area, rest: route.rest, device: session?.device ?? '' },
      message: isChinese ? '操作成功' : 'Done',
      guest: session?.isHalf ? undefined : session?.user,
      get user() {
        return need(call.guest)
      },
      get halfUser() {
        return need(session?.user)
      },
      signIn(user, { id, name }, { isHalf = false } = {}) {
        const device = markOf(id)
        if (!isHalf) world.people.signIn(user, { mark: device, name, osType: values.osType === '1' ? 1 : 2 })
        return createToken(keys, { user, device, isHalf }, world.people)
      },
    }
    const data = await run(call)
    const success = route.host === 'upload' ? '1' : undefined
    return c.json(envelope(success, call.message, data))
  } catch (error) {
    if (!(error instanceof Refused)) throw error
    console.log(`Refused ${route.host} ${route.method}: ${error.message}`)
    return c.json(envelope(error.code, error.message, error.data))
  }
}
