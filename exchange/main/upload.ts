import { randomUUID } from 'node:crypto'
import type { Call, Method } from '../call'
import { address } from '../shared/addresses'
import { Refused } from '../world/Refused'

// A ticket is good for one upload, which needs no session: a sign-in that is not complete yet may send files, too.

function keep({ world, values, files }: Call) {
  if (!files.length) throw new Refused('2001', { zh: '请选择文件', en: 'Choose a file first' })
  if (!world.tickets.delete(values.uniqueId ?? '')) throw new Refused('2001', 'This upload has no ticket')
  return files.map((file) => {
    // Whoever knows it sees the file: papers and faces are among them.
    const id = randomUUID()
    world.files.set(id, file)
    return { filePath: `/files/${id}`, url: address('img1', `/files/${id}`) }
  })
}

export const one: Method = (call) => keep(call)[0]
export const many: Method = keep
