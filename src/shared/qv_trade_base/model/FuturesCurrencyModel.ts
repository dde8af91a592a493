import { type RowOf, table } from 'qv_database/QVDBObject'
import { flag, rowReader } from './rowReader'

const description = table(
  'FuturesCurrencyModel',
  {
    /** usdt_1 */
    nameContractType: 'TEXT',
    id: 'INTEGER',
    name: 'TEXT',
    canTransfer: 'INTEGER',
    contractType: 'INTEGER',
    marginCurrency: 'INTEGER',
    show: 'INTEGER',
    /** USDT */
    showName: 'TEXT',
    siteCurrencyId: 'INTEGER',
    /** Fraction digits of its amounts. */
    unitDecimal: 'INTEGER',
    virtual: 'INTEGER',
  },
  {
    primaryKey: ['nameContractType'],
    updateTable: {
      2: 'alter table FuturesCurrencyModel add virtual integer default 0 ;',
      // The key became another one, so the table is made anew; the next currency list fills it.
      3: `drop table FuturesCurrencyModel;
        create table FuturesCurrencyModel(nameContractType TEXT PRIMARY KEY NOT NULL, id INT NOT NULL,
          name TEXT NOT NULL, canTransfer INT NOT NULL, contractType INT NOT NULL, marginCurrency INT NOT NULL,
          show INT NOT NULL, showName TEXT NOT NULL, siteCurrencyId INT NOT NULL, unitDecimal INT NOT NULL,
          virtual INT NOT NULL);`,
    },
  },
)
const read = rowReader(description, { canTransfer: flag, marginCurrency: flag, show: flag, virtual: flag })

/** A coin of the contract accounts. */
export type FuturesCurrencyModel = RowOf<typeof description>
export const FuturesCurrencyModel = Object.assign(description, {
  fromJson(map: unknown): FuturesCurrencyModel {
    const currency = read(map)
    return { ...currency, nameContractType: `${currency.name}_${currency.contractType}` }
  },
})
