import type { People } from './People'
import { Refused } from './Refused'

/** The chat that all clients show first by themselves. */
export const officialChat = '415561117931417600'

export interface Message {
  /** Counts up over all chats. */
  id: number
  /** The sender's user id, or '' for the chat itself. */
  from: string
  time: number
  text: string
  /** What a tap opens: a link in the forms of the chat, a picture, or a red packet's id. */
  link?: string
  picture?: string
  packet?: string
  /** The sender's own id of it. What is sent again under the same one is said once. */
  sentAs?: string
}

/** The kind is what clients call the chat's type: two people, a group, a topic, an order, all who talk about a coin. */
export const chatKinds = { pair: '0', group: '1', order: '2', official: '4', coin: '5', topic: '6' }

export interface Chat {
  id: string
  kind: keyof typeof chatKinds
  /** Two people see each other's name in its place. */
  name: string
  members: Set<string>
  messages: Message[]
}

/** What a chat is for one of its members. */
interface Place {
  /** The last message that was read. */
  read: number
  /** The last message that was there when the chat was taken off the list. */
  gone: number
  isPinned: boolean
  /** Set by hand, without a new message. */
  isUnread: boolean
}

/** The chat product's server: who talks with whom, and what was said. */
export class Chats {
  readonly #chats = new Map<string, Chat>()
  readonly #places = new Map<string, Place>()
  /** Who hears what is said: each gets the chat and the message. */
  readonly listeners = new Set<(chat: Chat, message: Message) => void>()
  #count = 0

  constructor(
    private readonly people: People,
    private readonly now: () => number,
  ) {}

  open(chat: Omit<Chat, 'messages' | 'members'> & { members: string[] }): Chat {
    const opened = { ...chat, members: new Set(chat.members), messages: [] }
    this.#chats.set(chat.id, opened)
    return opened
  }

  /** A new group or topic. */
  begin(kind: 'group' | 'topic', name: string, members: string[]): Chat {
    let id = 800_001
    while (this.#chats.has(String(id))) id++
    return this.open({ id: String(id), kind, name, members })
  }

  get = (id: string): Chat | undefined => this.#chats.get(id)

  /** Those of all who talk about a coin. */
  get coinChats(): Chat[] {
    return [...this.#chats.values()].filter(({ kind }) => kind === 'coin')
  }
  ofCoin = (coin: string): Chat | undefined => this.coinChats.find(({ name }) => name === coin.toUpperCase())

  /** A chat as one of its members names it: two people name each other. */
  find(userId: string, id: string): Chat {
    const own = this.#chats.get(id)
    if (own?.members.has(userId)) return own
    const partner = this.people.get(id)
    const pair = [userId, id].sort().join(' ')
    const chat = this.#chats.get(partner ? pair : id)
    if (chat?.members.has(userId)) return chat
    // Anyone may join those who talk about a coin.
    if (chat?.kind === 'coin' || chat?.kind === 'official') {
      chat.members.add(userId)
      return chat
    }
    if (partner && partner.userId !== userId)
      return this.open({ id: pair, kind: 'pair', name: '', members: [userId, id] })
    throw new Refused('1002', { zh: '没有该聊天', en: 'There is no such chat' })
  }

  /** The chats of a user, the pinned ones first, then the newest. */
  of(userId: string): Chat[] {
    const time = (chat: Chat) => Number(this.place(userId, chat).isPinned) * 1e15 + (chat.messages.at(-1)?.time ?? 0)
    return [...this.#chats.values()]
      .filter((chat) => chat.members.has(userId) && (chat.messages.at(-1)?.id ?? 0) > this.place(userId, chat).gone)
      .sort((a, b) => time(b) - time(a))
  }

  /** All that a user belongs to, also what was never said a word in. */
  joined = (userId: string, kind: Chat['kind']): Chat[] =>
    [...this.#chats.values()].filter((chat) => chat.kind === kind && chat.members.has(userId))

  place(userId: string, { id }: Chat): Place {
    const key = `${userId} ${id}`
    const place = this.#places.get(key) ?? { read: 0, gone: 0, isPinned: false, isUnread: false }
    this.#places.set(key, place)
    return place
  }

  unread(userId: string, chat: Chat): number {
    const { read, isUnread } = this.place(userId, chat)
    return chat.messages.filter(({ id, from }) => id > read && from !== userId).length || Number(isUnread)
  }

  /** `knownTo` has read it, whoever says it. */
  say(
    chat: Chat,
    from: string,
    about: Omit<Message, 'id' | 'from' | 'time'> & { time?: number },
    knownTo = from,
  ): Message {
    const message = { id: ++this.#count, from, time: this.now(), ...about }
    chat.messages.push(message)
    if (knownTo) this.place(knownTo, chat).read = message.id
    for (const hear of this.listeners) hear(chat, message)
    return message
  }
}
