import type { MoneyRecord } from '../../calls/moneyRecords'

export const colours = {
  good: 'text-green',
  bad: 'text-red',
  waiting: 'text-yellow',
  underWay: 'text-white01',
  over: 'text-gray02',
}

/** In a list a deposit's state stands back, unless it has failed. */
export const statusColour = ({ type, look }: MoneyRecord): string =>
  type === 'toUp' && look !== 'bad' ? 'text-gray02' : colours[look]
