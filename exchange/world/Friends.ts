/** What somebody has noted of a friend. */
export interface Friend {
  /** What they call them, in place of the friend's own name. */
  remark: string
  isFavourite: boolean
  time: number
}

/** The medal that everybody has, and wears until they choose another one. */
export const plainMedal = '12'

/** The chat product's people: who is whose friend, and which medals they wear. */
export class Friends {
  readonly #friends = new Map<string, Map<string, Friend>>()
  readonly #worn = new Map<string, string>()
  /** Who hears that a user's friends or groups are others now. */
  readonly listeners = new Set<(userId: string, what: 'friends' | 'groups') => void>()

  constructor(private readonly now: () => number) {}

  /** By their ids. */
  of(userId: string): Map<string, Friend> {
    const friends = this.#friends.get(userId) ?? new Map<string, Friend>()
    this.#friends.set(userId, friends)
    return friends
  }

  /** Friends have each other. What is noted here is what the first one notes of the second. */
  add(userId: string, friendId: string, notes: Partial<Friend> = {}): void {
    const friend = { remark: '', isFavourite: false, time: this.now() }
    this.of(userId).set(friendId, { ...friend, ...notes })
    this.of(friendId).set(userId, friend)
    this.#tellBoth(userId, friendId)
  }

  remove(userId: string, friendId: string): void {
    this.of(userId).delete(friendId)
    this.of(friendId).delete(userId)
    this.#tellBoth(userId, friendId)
  }

  #tellBoth(...people: string[]): void {
    for (const userId of people) this.tell(userId, 'friends')
  }

  tell(userId: string, what: 'friends' | 'groups'): void {
    for (const hear of this.listeners) hear(userId, what)
  }

  medalOf = (userId: string): string => this.#worn.get(userId) ?? plainMedal

  wear = (userId: string, medal: string): unknown => this.#worn.set(userId, medal)
}
