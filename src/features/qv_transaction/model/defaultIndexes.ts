import {
  AssistIndexType,
  type KLineIndexConfigIndexLineItem,
  type KLineIndexConfigInputItem,
  type KLineIndexConfigs,
  MasterIndexType,
} from './KLineIndexConfig'

const colorSupport = [0xffe3a347, 0xffb82eb4, 0xff916ce4, 0xff3fd158, 0xffce1b75] as const

const input = (indexKey: string, name: string, value: string): KLineIndexConfigInputItem => ({
  className: 'KLineIndexConfigInputItem',
  indexKey,
  name,
  value,
})
/** Lines by their names and numbers, each in the next colour. One with an empty number waits to be chosen. */
const lines = (...all: [name: string, value?: string][]): KLineIndexConfigIndexLineItem[] =>
  all.map(([name, value = null], at) => ({
    className: 'KLineIndexConfigIndexLineItem',
    name,
    isSelected: value !== '',
    value,
    lineWidth: '0',
    lineColor: colorSupport[at] ?? null,
  }))
const averages = (name: string) => lines([name, '7'], [name, '25'], [name, '99'], [name, ''], [name, ''])

export const defaultMasterIndexes: KLineIndexConfigs<MasterIndexType> = {
  ma: { indexType: MasterIndexType.ma, configValueMap: { 2: averages('MA') } },
  ema: { indexType: MasterIndexType.ema, configValueMap: { 2: averages('EMA') } },
  boll: {
    indexType: MasterIndexType.boll,
    configValueMap: {
      0: [input('period', '计算周期', '20'), input('bandwidth', '带宽', '2')],
      1: lines(['UP'], ['MB'], ['DN']),
    },
  },
}

export const defaultAssistIndexes: KLineIndexConfigs<AssistIndexType> = {
  macd: {
    indexType: AssistIndexType.macd,
    configValueMap: {
      0: [
        input('shortPeriod', '短周期', '12'),
        input('longPeriod', '长周期', '26'),
        input('maPeriod', '移动平均周期', '9'),
      ],
      // The bars wear the colours of rise and fall.
      1: lines(['DIF'], ['DEA'], ['MACD']).map((line) =>
        line.name === 'MACD' ? { ...line, lineWidth: null, lineColor: null } : line,
      ),
    },
  },
  kdj: {
    indexType: AssistIndexType.kdj,
    configValueMap: {
      0: [
        input('calculatingPeriod', '短周期', '9'),
        input('maPeriod1', '移动平均周期1', '3'),
        input('maPeriod2', '移动平均周期2', '3'),
      ],
      1: lines(['K'], ['D'], ['J']),
    },
  },
  rsi: {
    indexType: AssistIndexType.rsi,
    configValueMap: { 1: lines(['RSI1', '6'], ['RSI2', '12'], ['RSI3', '24']) },
  },
}
