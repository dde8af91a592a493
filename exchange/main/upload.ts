import { type Call, type Method, Refused } from '../call'

// The ticket says whose files they are: a sign-in that is not complete yet may send some without a session.

function keep({ world, values, files }: Call) {
  if (!world.uploads.has(values.uniqueId ?? '')) throw new Refused('2001', 'This upload has no ticket')
  if (!files.length) throw new Refused('2001', 'There is no file')
  return files.map((file) => {
    const id = `${world.files.size + 1}`
    world.files.set(id, file)
    return { filePath: `/files/${id}`, url: `https://img1.example.org/files/${id}` }
  })
}

export const one: Method = (call) => keep(call)[0]
export const many: Method = keep
