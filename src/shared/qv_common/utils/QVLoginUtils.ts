import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'

/** What the log-in pages share with other features. */
export const QVLoginUtils = {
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
