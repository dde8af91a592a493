import type { MoneyRecord } from '../../../model/moneyRecords'

export const colours = {
  good: 'text-green',
  bad: 'text-red',
  waiting: 'text-yellow',
  underWay: 'text-white01',
  over: 'text-gray02',
}

/** A deposit's state is no warning in a list. */
export const statusColour = ({ type, look }: MoneyRecord): string => (type === 'toUp' ? 'text-gray02' : colours[look])
