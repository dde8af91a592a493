import { type RowOf, table } from 'qv_database/QVDBObject'

/** A message of the exchange to one user, as this device keeps it. */
export const QVNoticeItem = table(
  'QVNoticeItem',
  {
    /** HTML, in Chinese and for everybody else. */
    content: 'TEXT',
    englishContent: 'TEXT',
    createTime: 'INTEGER',
    /** 1 where the user has deleted it: it stays here, or it would come back as a new one. */
    columnDelete: 'INTEGER',
    id: 'BIGINT',
    read: 'INTEGER',
    userId: 'BIGINT',
    userName: 'TEXT',
    /** "coin=USDT": what the page is about to which the notice leads. */
    appParam: 'TEXT',
    type: 'INTEGER',
    /** Marks the session to which it belongs. */
    token: 'TEXT',
  },
  { primaryKey: ['id'] },
)
export type QVNoticeItem = RowOf<typeof QVNoticeItem>
