import { channel } from './channels'
import { record, text, textOrEmpty } from './read'

const fields = {
  /** The main API's key and secret for this platform. */
  appKey: text,
  appSecret: text,
  /** Encrypts passwords and codes for the exchange, which alone can read them. PEM. */
  publicKey: text,
  /** For the signatures of both contract APIs and their sockets. */
  signingKey: text,
  signingSalt: text,
  /** The same for the private socket's log-in to a trading competition. */
  competitionKey: textOrEmpty,
  competitionSalt: textOrEmpty,
  /** 32 letters; encrypts what is kept on this device. */
  fieldKey: text,

  /** Where the exchange is, until the public file `appConfig` says otherwise. */
  domain: text,
  futuresIp: text,
  diffIp: text,
  cssIp: text,
  appConfig: text,

  hotFixService: textOrEmpty,
  hotFixPublicKey: textOrEmpty,
  /** Whose signature the packages of mini-apps bear. */
  kappPublicKey: textOrEmpty,
  chatLinkHost: textOrEmpty,
  chatDownloadPage: textOrEmpty,
  /** Tells a client which line to the exchange it has. */
  lineCheck: textOrEmpty,
  /** Addresses that the exchange's web site had before, with a blank between them. */
  oldSites: textOrEmpty,
  /** Where the exchange writes to the public. */
  twitterPage: textOrEmpty,
  telegramPage: textOrEmpty,
  attributionKey: textOrEmpty,
  storeId: textOrEmpty,
  captchaId: textOrEmpty,
  /** For another password. */
  passwordCaptchaId: textOrEmpty,
  /** The partner who sells coins for bank cards: his component's scripts, with a blank between them, and his support. */
  legendComponent: textOrEmpty,
  legendSupport: textOrEmpty,
  /** Those who take credit cards, parted by ";": the name, the site and the support of each. */
  cardPartners: textOrEmpty,
  statisticsAndroidKey: textOrEmpty,
  statisticsIosKey: textOrEmpty,
}
const Settings = record(fields)
export type Settings = ReturnType<typeof Settings>

/** What the native host supplies at the start: keys, secrets and first addresses. None of them stands in the code. */
export const settings = Object.fromEntries(Object.keys(fields).map((name) => [name, ''])) as Settings

let loading: Promise<void> | undefined

/** Takes over the settings. Everything that needs a key waits for it; after a failure the next one asks again. */
export function loadSettings(): Promise<void> {
  loading ??= channel('qv_settings')
    .invoke('getSettings')
    .then(takeSettings)
    .catch((error) => {
      loading = undefined
      throw new Error(`The host gave no settings. ${error}`)
    })
  return loading
}

export function takeSettings(answer: unknown): void {
  Object.assign(settings, Settings(answer))
  loading = Promise.resolve()
}
