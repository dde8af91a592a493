import { format } from 'date-fns/format'
import { StringUtil } from 'qv_common/utils/StringUtil'

/** Not a number counts as the other value. */
const numberOf = (text: string, otherwise: number) =>
  text === '' || Number.isNaN(Number(text)) ? otherwise : Number(text)

const cut = (value: number, decimals: number) => Math.floor(value * 10 ** decimals) / 10 ** decimals

/** Two digits. Of milliseconds only the first two are shown. */
const two = (value: number) => String(value > 99 ? Math.trunc(value / 10) : value).padStart(2, '0')

/** How the market writes amounts and times. Amounts are cut, so these are no exact sums. */
export const OTCFormatter = {
  substring: (text: string | undefined, decimals: number): string | undefined =>
    text ? StringUtil.doubleText(cut(numberOf(text, 0), decimals)) : undefined,

  actuallyMoneyFromTradeCoinAmount: (amount: string, price: string | undefined, decimals: number): string =>
    cut(price === undefined ? 0 : numberOf(amount, 0) * numberOf(price, 1), decimals).toFixed(decimals),

  tradeCoinAmountFromMoney: (money: string, price: string | undefined, decimals: number): string =>
    cut(price === undefined ? 0 : numberOf(money, 0) / numberOf(price, 1), decimals).toFixed(decimals),

  formatTimestamp: (milliseconds: number): string => format(milliseconds, 'yyyy.MM.dd HH:mm:ss'),

  /** Fills HH, mm, ss and SS (hundredths) with a time in milliseconds. */
  timeFormat(duration: number, pattern: string): string {
    if (duration < 0) return '--:--:--'
    const parts = {
      HH: Math.trunc(duration / 3_600_000) % 24,
      mm: Math.trunc(duration / 60_000) % 60,
      ss: Math.trunc(duration / 1000) % 60,
      SS: Math.trunc(duration) % 1000,
    }
    return Object.entries(parts).reduce((text, [name, value]) => text.replaceAll(name, two(value)), pattern)
  },

  /** The time left: in the last hour its hundredths run, or with `calm` only its seconds. */
  timeLeft: (duration: number, { calm = false } = {}): string =>
    OTCFormatter.timeFormat(duration, duration >= 3_600_000 ? 'HH:mm:ss' : calm ? 'mm:ss' : 'mm:ss:SS'),
}

const phone = /^1\d{10}$/
const email = /^\w+([-+.]\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$/

/** What is left of a name for others. */
export function maskedName(name: string): string {
  if (name.length > 4) return `****${name.slice(4)}`
  if (name.length > 2) return `${name[0]}*${name.at(-1)}`
  return name.length === 2 ? `*${name[1]}` : name
}

/** What a finished order still shows of somebody's account. */
export function masked(text: string): string {
  if (phone.test(text)) return `${text.slice(0, 3)}****${text.slice(7)}`
  if (email.test(text)) return text.replace(/^([^@]+)[^@]{3}(?=@)/, '$1***')
  return text.length > 20 ? '********' : maskedName(text)
}

/** A bank card's number keeps four digits at each end. */
export const maskedCard = (text: string): string =>
  text.length > 8 ? text.slice(0, 4) + '*'.repeat(text.length - 8) + text.slice(-4) : text
