import { or, record, textOrEmpty, whole } from 'platform/read'
import { localized } from '../assets/localized'

/** By length; the time line draws the price as a line and not as candles. */
const units = {
  line: { code: '0', seconds: 60, server: 'min', name: '分时', fullName: '分时' },
  min: { code: '1', seconds: 60, server: 'min', name: '分_s', fullName: '分_s' },
  hour: { code: '2', seconds: 3600, server: 'hour', name: '小时_s', fullName: '小时_s' },
  day: { code: '3', seconds: 86400, server: 'day', name: '日', fullName: '日' },
  week: { code: '4', seconds: 604800, server: 'week', name: '周', fullName: '周线' },
} as const
export type QVKLineDateType = keyof typeof units
const order = Object.keys(units) as QVKLineDateType[]

/** The time that one bar of the chart spans. */
export interface QVKLineType {
  readonly value: number
  readonly type: QVKLineDateType
}

const stored = record({ value: or(whole, 1), type: textOrEmpty })

export const QVKLineType = {
  of: (value: number, type: QVKLineDateType): QVKLineType => ({ value, type }),
  equal: (a: QVKLineType, b: QVKLineType): boolean => a.value === b.value && a.type === b.type,
  /** The shorter first. */
  compare: (a: QVKLineType, b: QVKLineType): number =>
    order.indexOf(a.type) - order.indexOf(b.type) || a.value - b.value,

  text: ({ value, type }: QVKLineType): string => `${type === 'line' ? '' : value}${localized(units[type].name)}`,
  fullText: ({ value, type }: QVKLineType): string =>
    `${type === 'line' || type === 'week' ? '' : value}${localized(units[type].fullName)}`,
  seconds: ({ value, type }: QVKLineType): number => (type === 'line' ? 1 : value) * units[type].seconds,
  /** Of a length that the charts offer. */
  ofSeconds: (seconds: number): QVKLineType =>
    KLineIntervalsDefaultConfig.supportConfig().find((type) => QVKLineType.seconds(type) === seconds) ??
    QVKLineType.of(1, 'min'),
  /** As the spot socket names it. */
  serverCode: ({ value, type }: QVKLineType): string => `${value}${units[type].server}`,

  toJson: ({ value, type }: QVKLineType) => ({ value, type: units[type].code }),
  fromJson(json: unknown): QVKLineType {
    const { value, type } = stored(json)
    return { value, type: order.find((unit) => units[unit].code === type) ?? 'min' }
  },
}

const all = (type: QVKLineDateType, ...values: number[]) => values.map((value) => QVKLineType.of(value, type))

/** The intervals that a user can choose from, and those that stand as tabs at first. */
export const KLineIntervalsDefaultConfig = {
  supportConfig: (): QVKLineType[] => [
    ...all('line', 1),
    ...all('min', 1, 5, 15, 30),
    ...all('hour', 1, 2, 4, 6, 12),
    ...all('day', 1, 3),
    ...all('week', 1),
  ],
  defaultConfig: (): QVKLineType[] => [...all('line', 1), ...all('min', 15), ...all('hour', 1, 4), ...all('day', 1)],
}
