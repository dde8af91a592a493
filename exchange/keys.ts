import { generateKeyPairSync, randomBytes, randomUUID } from 'node:crypto'
import { existsSync, linkSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { listOf, text } from 'platform/read'
import type { Settings } from 'platform/settings'
import { address } from './shared/addresses'
import { hotFixPublicKey } from './web/hotFix'
import { kappPublicKey } from './web/miniApps'

/** What the exchange and its clients agree on, and what the exchange alone knows. */
export interface Keys {
  settings: Settings
  /** Reads what clients encrypt. PEM. */
  privateKey: string
  /** Proves that a session's token was made here. */
  tokenKey: string
}

/** The settings that nobody but a real exchange can give. */
const ofExchange = ['appKey', 'appSecret', 'publicKey', 'signingKey', 'signingSalt'] as const

const letters = (count: number) => randomBytes(count).toString('hex').slice(0, count)

function createKeys() {
  const { publicKey, privateKey } = generateKeyPairSync('rsa', {
    modulusLength: 1024,
    publicKeyEncoding: { type: 'spki', format: 'pem' },
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
  })
  return {
    tokenKey: letters(64),
    privateKey,
    settings: {
      publicKey,
      appKey: letters(88),
      appSecret: letters(88),
      fieldKey: letters(32),
      signingKey: letters(64).toUpperCase(),
      signingSalt: randomUUID(),
      competitionKey: letters(64).toUpperCase(),
      competitionSalt: randomUUID(),
      attributionKey: letters(22),
      storeId: '1234567890',
      captchaId: letters(32),
      passwordCaptchaId: letters(32),
      statisticsAndroidKey: letters(24),
      statisticsIosKey: letters(24),
      legendComponent: address('legend', '/jssdk-mobile/legend-trade.min.js'),
      legendSupport: address('support'),
      cardPartners: ['banxa', 'simplex', 'advcash', 'itez']
        .map((name) => `${name} ${address(name)} help@${name}.example.org`)
        .join(';'),
    },
  }
}
type Made = ReturnType<typeof createKeys>

/** Where a client finds the exchange of a domain. */
const places = (domain: string) => ({
  domain,
  futuresIp: `futures.${domain}`,
  diffIp: `diff.${domain}`,
  cssIp: `chat.${domain}`,
  appConfig: `https://www.${domain}/app_config.txt`,
  hotFixService: `https://www.${domain}`,
  chatLinkHost: `chat.${domain}`,
  chatDownloadPage: `https://www.${domain}/chat`,
  lineCheck: `https://line.${domain}/`,
  oldSites: `https://old.${domain} https://first.${domain}`,
  twitterPage: `https://www.${domain}/twitter`,
  telegramPage: `https://www.${domain}/telegram`,
})
const withPlaces = ({ settings, ...secrets }: Made): Keys => ({
  ...secrets,
  settings: { ...places('example.org'), hotFixPublicKey, kappPublicKey, ...settings },
})

/** What a file of settings holds. An error of the parser would show parts of it. */
function readFile(file: string) {
  const content = readFileSync(file, 'utf8')
  try {
    return JSON.parse(content)
  } catch {
    throw new Error(`${file} is no valid JSON`)
  }
}

let forTests: Made | undefined

/** Keys that last as long as this process. */
export function passingKeys(): Keys {
  forTests ??= createKeys()
  return withPlaces(forTests)
}

/** The keys of a file, which is made at the first start, so that signed-in clients stay so. */
export function storedKeys(): Keys {
  const file = '.keys.json'
  if (!existsSync(file)) {
    const own = `${file}.${process.pid}`
    writeFileSync(own, JSON.stringify(createKeys(), null, 2), { mode: 0o600 })
    // Of several servers that start at once one gives its file the name, whole; the others take that one.
    try {
      linkSync(own, file)
    } catch {}
    rmSync(own)
  }
  const { settings, ...secrets } = readFile(file) as Made
  // A file from before a setting was needed lacks it.
  return withPlaces({ ...secrets, settings: { ...createKeys().settings, ...settings } })
}

/**
 * The settings of a real exchange, from a file of its own. Only the key to what is kept on the device is made here, and
 * stays there: with another one all users would be signed out.
 */
export function keysOf(domain: string): Keys {
  if (!/^([a-z\d-]+\.)+[a-z][a-z\d-]*$/.test(domain))
    throw new Error(`DOMAIN must be a bare domain, such as my-exchange.com, and not ${domain}`)
  const file = `.keys.${domain}.json`
  const stored: { settings?: Partial<Settings> } = existsSync(file) ? readFile(file) : {}
  const { settings = {} } = stored
  const missing = ofExchange.filter((name) => !settings[name])
  if (missing.length) throw new Error(`${file} must hold the exchange's "settings". Missing: ${missing.join(', ')}`)
  if (!settings.fieldKey) {
    settings.fieldKey = letters(32)
    writeFileSync(file, JSON.stringify(stored, null, 2))
  }
  return { privateKey: '', tokenKey: '', settings: { ...places(domain), ...settings } as Settings }
}

const hostsFile = (domain: string) => `.keys.${domain}.hosts.json`

/** Where the exchange was when it was last heard of. It tells it again to who can't read that. */
export function storedHosts(domain: string): string[] {
  try {
    return listOf(text)(readFile(hostsFile(domain)))
  } catch {
    return []
  }
}

/** Under another name at first, so that the file is never half there. */
export function storeHosts(domain: string, hosts: string[]): void {
  const own = `${hostsFile(domain)}.${process.pid}`
  writeFileSync(own, JSON.stringify(hosts))
  renameSync(own, hostsFile(domain))
}
