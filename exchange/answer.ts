import type { Context } from 'hono'
import { readJson } from 'platform/json'
import { checkContract, createToken, markOf, readSigned, readToken } from './auth'
import type { Call } from './call'
import type { Keys } from './keys'
import { type Family, findMethod, type Route } from './methods'
import type { Trouble } from './trouble'
import { Refused, type Text } from './world/Refused'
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

function readBody(text: string): unknown {
  try {
    return readJson(text)
  } catch {
    throw new Refused('1001', 'The body is no JSON')
  }
}

/** What a request carries: its parameters as they are, and its files. */
async function readRequest({ req }: Context): Promise<{ params: Json; files: File[] }> {
  if (req.method === 'GET') return { params: req.query(), files: [] }
  if (req.header('content-type')?.includes('json')) {
    const body = readBody((await req.text()) || '{}')
    if (typeof body !== 'object' || !body || Array.isArray(body)) throw new Refused('1001', 'The body is no map')
    return { params: body as Json, files: [] }
  }
  // Some calls name what they want in the address, and post nothing.
  const fields = Object.entries({ ...req.query(), ...(await req.parseBody({ all: true })) }).map(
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

/** The main API is told the language by a parameter, the contract APIs by a header. */
const asksChinese = ({ req }: Context, { lang }: Json) => lang === '1' || /^(cn|zh)/.test(req.header('lan') ?? '')

const acceptedLanguage = ({ req }: Context) =>
  (['id', 'vi'] as const).find((one) => req.header('accept-language')?.startsWith(one)) ?? 'en'

/** Checks what the back end of the call checks, and gives the plain parameters with the session's token. */
function check(keys: Keys, c: Context, { family, host, method }: Route, params: Json, path: string) {
  if (family === 'main') {
    const values = unsignedHosts.includes(host) ? texts(params) : readSigned(keys, texts(params))
    return { values, token: values.token ?? '' }
  }
  const { token = '', timestamp, sign, authorization = '' } = c.req.header()
  const isOpen = unsignedMethods.includes(method) || path.startsWith('/api/public/v1/')
  if (family === 'contract') checkContract(keys, { token: authorization, timestamp, sign }, `/${path}`, params)
  else if (!isOpen) checkContract(keys, { token, timestamp, sign }, path, params)
  return { values: texts(params), token: family === 'contract' ? authorization : token }
}

const counts =
  /^(page(Index|Num|No|Size)?|size|length|step|timeRange|num|count|limit|registerDays|merchantOrderLimit|last30dBuyTradeTimesLimit)$/

/** Refuses a length or a place in a list that is no whole number. Amounts are read by who needs them. */
function checkCounts(values: Record<string, string>): void {
  const wrong = Object.keys(values).find((name) => counts.test(name) && !/^\d{0,9}$/.test(values[name] ?? ''))
  if (wrong) throw new Refused('2001', { zh: `${wrong}必须是整数`, en: `${wrong} must be a whole number` })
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
  let isChinese = false
  const read = (text: Text) => (typeof text === 'string' ? text : isChinese ? text.zh : text.en)
  try {
    if (trouble?.as === 'refuse') throw new Refused(trouble.code ?? '2000', trouble.message ?? 'It does not work now')
    const run = findMethod(route)
    if (!run) throw new Refused('1002', `The exchange does not know ${route.family} ${route.host} ${route.method}`)
    const { params, files } = await readRequest(c)
    isChinese = asksChinese(c, params)
    const { values, token } = check(keys, c, route, params, path)
    checkCounts(values)
    const session = readToken(keys, token, world.people)
    const signedIn = (user?: User): User => {
      if (user) return user
      throw new Refused('1003', { zh: '请重新登录', en: 'Please sign in again' })
    }
    const call: Call = {
      world,
      values,
      files,
      token,
      isChinese,
      language: isChinese ? 'zh' : acceptedLanguage(c),
      area: route.area,
      rest: route.rest,
      device: session?.device ?? '',
      message: { zh: '操作成功', en: 'Done' },
      need(name, ...choices) {
        const value = values[name]
        if (value && (!choices.length || choices.includes(value))) return value
        throw new Refused('2001', `${name} must be ${choices.join(' or ') || 'there'}`)
      },
      guest: session?.isHalf ? undefined : session?.user,
      get user() {
        return signedIn(call.guest)
      },
      get halfUser() {
        return signedIn(session?.user)
      },
      signIn(user, { id, name }, { isHalf = false } = {}) {
        const device = markOf(id)
        if (!isHalf) world.people.signIn(user, { mark: device, name, osType: values.osType === '1' ? 1 : 2 })
        return createToken(keys, { user, device, isHalf }, world.people)
      },
    }
    const data = await run(call)
    const success = route.host === 'upload' ? '1' : undefined
    return c.json(envelope(success, read(call.message), data))
  } catch (error) {
    if (!(error instanceof Refused)) throw error
    console.log(`Refused ${route.host} ${route.method}: ${error.message}`)
    return c.json(envelope(error.code, read(error.text), error.data))
  }
}
