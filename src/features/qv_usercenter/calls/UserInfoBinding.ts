import { listenToHost } from 'platform/channels'
import { asTextOrEmpty, record, text, truth } from 'platform/read'
import { LogUtil } from 'qv_common/utils/LogUtil'

/** A country as the host names it: "+84" is the code. */
const HostCountry = record({ name: asTextOrEmpty, code: asTextOrEmpty })
type HostCountry = ReturnType<typeof HostCountry>

/** Hears what the host says of the user. */
export interface UserInfoObserver {
  didLoginStateUpdate?(): void
  didSwitchAccountRefresh?(): void
  didChangeCountryCode?(country: HostCountry): void
  didUserInfoUpdate?(): void
  didUserAuthRefresh?(): void
}

let instance: UserInfoBinding | undefined

/** Passes on what happens on the host's own screens, which film a user and let them choose a country. */
export class UserInfoBinding {
  /** It listens from its first use on. */
  static get instance(): UserInfoBinding {
    instance ??= new UserInfoBinding()
    return instance
  }

  #observers: readonly UserInfoObserver[] = []

  private constructor() {
    listenToHost('com.qv.newapp/UserOperation', (event) => this.#onEvent(event))
  }

  /** Until the returned end is called. */
  addObserver(observer: UserInfoObserver): () => void {
    this.#observers = [...this.#observers, observer]
    return () => {
      const place = this.#observers.indexOf(observer)
      this.#observers = this.#observers.filter((_, at) => at !== place)
    }
  }

  handleLoginStateUpdate(): void {
    for (const observer of this.#observers) observer.didLoginStateUpdate?.()
  }
  handleSwitchAccount(): void {
    for (const observer of this.#observers) observer.didSwitchAccountRefresh?.()
  }
  handleCountryCodeChanged(country: HostCountry): void {
    for (const observer of this.#observers) observer.didChangeCountryCode?.(country)
  }
  handleUpdateUserInfo(): void {
    for (const observer of this.#observers) observer.didUserInfoUpdate?.()
  }
  handleUserAuthRefresh(): void {
    for (const observer of this.#observers) observer.didUserAuthRefresh?.()
  }

  /** One event may tell several things, in this order. What follows an unreadable one is not heard. */
  #onEvent(json: unknown): void {
    console.log(`event : ${json}`)
    try {
      const event = new Map(Object.entries(JSON.parse(text(json))))
      if (event.has('LoginStateUpdate')) {
        truth(event.get('LoginStateUpdate'))
        this.handleLoginStateUpdate()
      }
      if (event.has('switchAccountRefresh')) this.handleSwitchAccount()
      if (event.has('countryCode'))
        this.handleCountryCodeChanged(HostCountry(JSON.parse(text(event.get('countryCode')))))
      if (event.has('UserInfoUpdate')) this.handleUpdateUserInfo()
      if (event.has('UserAuthRefresh')) this.handleUserAuthRefresh()
    } catch (error) {
      LogUtil.e(`The host said something unknown: ${error}`)
    }
  }
}
