import { listOf, or, type Read, record, text, textOrEmpty, truth, whole } from 'platform/read'

/** An index over the bars; each is the code under which it is stored and sent. */
export const MasterIndexType = { none: '0', ma: '1', ema: '2', boll: '3' } as const
export type MasterIndexType = keyof typeof MasterIndexType
/** An index in a field of its own below them. */
export const AssistIndexType = { none: '0', macd: '1', kdj: '2', rsi: '3', wr: '4', vol: '5' } as const
export type AssistIndexType = keyof typeof AssistIndexType

/** A number that an index is computed with. */
export interface KLineIndexConfigInputItem {
  className: 'KLineIndexConfigInputItem'
  indexKey: string
  name: string
  value: string
}
/** A line that an index draws. */
export interface KLineIndexConfigIndexLineItem {
  className: 'KLineIndexConfigIndexLineItem'
  name: string
  isSelected: boolean
  /** The bars that it looks back on. */
  value: string | null
  /** Thin, medium or bold. */
  lineWidth: '0' | '1' | '2' | null
  /** Alpha, red, green and blue as one unsigned number. */
  lineColor: number | null
}

/** How a user wants an index, in the form in which it is stored. */
export interface KLineIndexConfig {
  indexType: string
  configValueMap: {
    /** Inputs, lines, and lines that have a number. */
    0?: readonly KLineIndexConfigInputItem[]
    1?: readonly KLineIndexConfigIndexLineItem[]
    2?: readonly KLineIndexConfigIndexLineItem[]
  }
}
/** Those of one kind of index. One that has none is drawn with the chart's own numbers. */
export type KLineIndexConfigs<Type extends string> = { readonly [One in Type]?: KLineIndexConfig }

const widths = ['0', '1', '2'] as const
const items = new Map<unknown, Read<KLineIndexConfigInputItem | KLineIndexConfigIndexLineItem>>([
  [
    'KLineIndexConfigInputItem',
    record({
      className: () => 'KLineIndexConfigInputItem' as const,
      indexKey: textOrEmpty,
      name: textOrEmpty,
      value: textOrEmpty,
    }),
  ],
  [
    'KLineIndexConfigIndexLineItem',
    record({
      className: () => 'KLineIndexConfigIndexLineItem' as const,
      name: textOrEmpty,
      isSelected: or(truth, false),
      value: or(text, null),
      lineWidth: (code) => widths.find((width) => width === code) ?? null,
      lineColor: or(whole, null),
    }),
  ],
])
const group = (list: unknown) => {
  const known = listOf((item) => items.get((item as { className: string }).className)?.(item))(list)
  return known.some(Boolean) ? known.filter(Boolean) : undefined
}
const config = or(
  record({
    indexType: text,
    configValueMap: record({ 0: or(group, undefined), 1: or(group, undefined), 2: or(group, undefined) }),
  }) as Read<unknown> as Read<KLineIndexConfig>,
  undefined,
)

/** Reads them by their codes. What this client doesn't know is left out. */
export const readIndexConfigs =
  <Type extends string>(codes: Record<Type, string>): Read<KLineIndexConfigs<Type>> =>
  (stored) => {
    const all = Object.entries<string>(codes).flatMap(([type, code]) => {
      const one = config((stored as Record<string, unknown>)[code])
      return one && Object.values(codes).includes(one.indexType) ? [[type, one]] : []
    })
    return Object.fromEntries(all)
  }

/** Under their codes, as they are stored. */
export const writeIndexConfigs = <Type extends string>(codes: Record<Type, string>, all: KLineIndexConfigs<Type>) =>
  Object.fromEntries(Object.entries(all).map(([type, one]) => [codes[type as Type], one]))
