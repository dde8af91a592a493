import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'

/** What the log-in pages share with other features. */
export const QVLoginUtils = {
  /** The page of customer service, or '' while the exchange has not told where it is. */
  csUrl(): string {
    const url = defaultQVCacheManager.getData('onlineServiceUrl')
    return url && `${url}?lan=${Localized.lanShortNameService}`
  },

  /** "registered" once an account has signed up, or proved itself with codes, on this device. */
  readAsRegisteredFromLocal: (): string => defaultQVCacheManager.getForeverData('newRegister', ''),
  saveAsRegisteredToLocal: (): void => defaultQVCacheManager.saveForeverData('newRegister', 'registered'),

  /** Eight characters or more, of three of the four kinds. */
  isValidatePassword: (text: string): boolean =>
    text.length >= 8 && [/\d/, /\W/, /[a-z]/, /[A-Z]/].filter((kind) => kind.test(text)).length >= 3,

  isValidatePhone: (number: string, countryCode: string): boolean =>
    (countryCode === '+86' ? /^\d{11,12}$/ : /^\d{5,11}$/).test(number),

  isValidateEmail: (text: string): boolean =>
    /^[a-zA-Z0-9.!#$%&'*+,\-/=?^_`{|}~]+@[a-zA-Z0-9-]+\.[a-zA-Z]+/.test(text) && !/\s/.test(text),
}
