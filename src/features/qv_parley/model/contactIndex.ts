import type { CommunityContractGroupItem } from './CommunityContractGroupItem'
import type { CommunityContractUserItem } from './CommunityContractUserItem'
import { officialChat } from './CommunityMessageMsgItem'
import { EnumTypeUtils } from './EnumTypeUtils'

/** Under it stand favourites, and what comes first of itself. */
export const star = '☆'
const letters = [star, ...'ABCDEFGHIJKLMNOPQRSTUVWXYZ', '#']

/** The rows under one letter. */
export interface Note<T> {
  letter: string
  items: readonly T[]
}

/** The role of the row that opens the notices, in place of a person. */
export const noticeContact = '10000'

const isChinese = (name: string) => /^\p{Script=Han}/u.test(name)
const firstCharacter = (name: string) => [...name][0] ?? ''

/**
 * How names are filed: a Chinese one by the sound of its first sign, any other by its first character. The dictionary
 * of sounds is large and comes only if it is needed.
 */
async function filing(names: readonly string[]): Promise<(name: string) => string> {
  if (!names.some(isChinese)) return firstCharacter
  try {
    const { pinyin } = await import('pinyin-pro')
    const soundOf = (name: string) => pinyin(name, { toneType: 'none', type: 'array', v: true })[0] ?? ''
    return (name) => (isChinese(name) ? soundOf(name) : firstCharacter(name))
  } catch (error) {
    console.warn(`Chinese names have no letters. ${error}`)
    return firstCharacter
  }
}

interface Filed<T> {
  item: T
  key: string
  /** Stands under the star: 2 before all others. */
  stars: 0 | 1 | 2
}

const byKey = <T>(a: Filed<T>, b: Filed<T>) => (a.key < b.key ? -1 : Number(a.key > b.key))

function letterOf({ key, stars }: Filed<unknown>): string {
  const [first = ''] = key.toUpperCase()
  return stars ? star : letters.includes(first) ? first : '#'
}

function notesOf<T>(filed: readonly Filed<T>[]): Note<T>[] {
  const under = new Map(letters.map((letter) => [letter, [] as T[]]))
  const [first, others] = [filed.filter(({ stars }) => stars === 2), filed.filter(({ stars }) => stars !== 2)]
  for (const one of [...first, ...others]) under.get(letterOf(one))?.push(one.item)
  return [...under].flatMap(([letter, items]) => (items.length ? [{ letter, items }] : []))
}

/** What the user calls somebody. */
export const shownName = ({ remarkName, nickname }: CommunityContractUserItem): string => remarkName || nickname

/** Favourites and people with a starred role come first. A long roster keeps its own order under each letter. */
export async function contactNotes(
  contacts: readonly CommunityContractUserItem[],
): Promise<Note<CommunityContractUserItem>[]> {
  const fileUnder = await filing(contacts.map(shownName))
  const filed = contacts.flatMap((item): Filed<CommunityContractUserItem>[] => {
    const { userId, nickname, userType, favouriteStatus } = item
    if (userType === noticeContact) return [{ item, key: '', stars: 2 }]
    if (!userId || !nickname) return []
    const isStarred = favouriteStatus === '1' || EnumTypeUtils.checkShiftOperation(userType, 0)
    return [{ item, key: fileUnder(shownName(item)), stars: isStarred ? 1 : 0 }]
  })
  return notesOf(contacts.length < 200 ? filed.sort(byKey) : filed)
}

/** The official chat comes first. */
export async function groupNotes(
  groups: readonly CommunityContractGroupItem[],
): Promise<Note<CommunityContractGroupItem>[]> {
  const fileUnder = await filing(groups.map(({ groupName }) => groupName))
  const filed = groups.flatMap((item): Filed<CommunityContractGroupItem>[] =>
    item.groupId && item.groupName
      ? [{ item, key: fileUnder(item.groupName), stars: item.groupId === officialChat ? 2 : 0 }]
      : [],
  )
  return notesOf(filed.sort(byKey))
}
