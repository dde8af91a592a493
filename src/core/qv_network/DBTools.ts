import { openDatabase } from 'platform/database'
import { QVDatabase } from 'qv_database/QVDatabase'
import { table } from 'qv_database/QVDBObject'

const replies = table('networkcache', { cacheKey: 'TEXT', cacheContent: 'TEXT' }, { primaryKey: ['cacheKey'] })
let opened: QVDatabase | undefined
const database = () => {
  opened ??= new QVDatabase(openDatabase('network.db'))
  return opened
}

/** The last reply of a method, whoever asked: only for what is the same for everyone. */
export const DBTools = {
  async query(cacheKey: string): Promise<unknown> {
    const [row] = await database().objects(replies, { where: 'cacheKey = ?', whereArgs: [cacheKey] })
    return row && JSON.parse(row.cacheContent)
  },
  async insert(cacheKey: string, reply: object): Promise<void> {
    await database().insert(replies, { cacheKey, cacheContent: JSON.stringify(reply) })
  },
}
