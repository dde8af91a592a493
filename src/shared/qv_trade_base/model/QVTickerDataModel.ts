import { asTextOrEmpty, at, or, type Read, whole } from 'platform/read'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { type RowOf, table } from 'qv_database/QVDBObject'
import { rowReader } from './rowReader'

const description = table(
  'QVTickerDataModel',
  {
    /** tnxbtcusdt */
    symbol: 'TEXT',
    cName: 'TEXT',
    coinName: 'TEXT',
    exchangeType: 'TEXT',
    exeByRate: 'INTEGER',
    moneyType: 'TEXT',
    name: 'TEXT',
    buy: 'TEXT',
    buydollar: 'TEXT',
    dollar: 'TEXT',
    high: 'TEXT',
    highdollar: 'TEXT',
    last: 'TEXT',
    low: 'TEXT',
    lowdollar: 'TEXT',
    /** In percent, without the sign. */
    riseRate: 'TEXT',
    sell: 'TEXT',
    selldollar: 'TEXT',
    vol: 'TEXT',
    turnover: 'TEXT',
    turnoverUsd: 'TEXT',
    date: 'TEXT',
    type: 'TEXT',
    lastRmb: 'TEXT',
    lowRmb: 'TEXT',
    highRmb: 'TEXT',
    fiat: 'TEXT',
  },
  { primaryKey: ['symbol'] },
)
export type QVTickerDataModel = RowOf<typeof description>

const top = ['symbol', 'cName', 'coinName', 'exchangeType', 'moneyType', 'name', 'type', 'fiat']
const members = Object.keys(description.columns).map((name): [string, Read<string | number>] => [
  name,
  top.includes(name) ? asTextOrEmpty : at(`ticker.${name}`, asTextOrEmpty),
])

const fromJson = rowReader(description, {
  ...Object.fromEntries(members),
  exeByRate: or(whole, 1),
  date: at('time', asTextOrEmpty),
})

const prices = Object.fromEntries(members.filter(([name]) => !top.includes(name)).map(([name]) => [name, '0']))

/** A ticker of which only some figures are known; the others are 0. */
const of = (known: Partial<QVTickerDataModel>): QVTickerDataModel => ({
  ...fromJson({ moneyType: '1' }),
  ...prices,
  exeByRate: 1,
  ...known,
})

/** The prices and the last 24 hours of a spot market. */
export const QVTickerDataModel = Object.assign(description, {
  fromJson,
  of,
})

/** The colour of a change in percent, and the change as a reader expects it. */
export function rise(rate = ''): { colour: string; text: string } {
  const change = StringUtil.toNumber(rate)
  return {
    colour: change > 0 ? 'text-up' : change < 0 ? 'text-down' : 'text-white02',
    text: StringUtil.isNum(rate) ? `${change > 0 ? '+' : ''}${rate}%` : '--%',
  }
}
