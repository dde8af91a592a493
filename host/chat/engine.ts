import { preferences } from 'platform/preferences'
import { host } from '../main'
import { hasChats } from '../qv_settings'
import { packetName } from './looks'

/** The user whom the client has signed in. Like a native engine it knows them at the next start, too. */
const saved = 'host-chat-user'
export const userId = (): string => (hasChats && preferences.read(saved)) || ''

/** Asks the chat product's server. */
export async function ask<T>(method: string, values: object = {}): Promise<T> {
  const body = JSON.stringify({ ...values, userId: userId() })
  const { result, error } = await (await fetch(`/host/call/${method}`, { method: 'POST', body })).json()
  if (error) throw new Error(error)
  return result
}

/**
 * Says something in a chat, and shows it at once: its line may be silent. What is sent again under the same id is said
 * once.
 */
export async function say(chatId: string, message: Record<string, string | undefined>, id: string): Promise<void> {
  await ask('say', { ...message, chatId, id })
  for (const renew of windows) renew()
}
export const newId = (): string => `${Date.now()}-${Math.random()}`

/** The signed-in user's roles, and the medal that they wear. */
export const me = async () =>
  (userId() && (await ask<{ roles: string; medal: string } | null>('me'))) || { roles: '', medal: '' }

export interface Conversation {
  chatId: string
  chatName: string
  message: string
  isPacket: boolean
  unreadMsgCount: number
}

/** A conversation with its last message in words. */
const inWords = ({ isPacket, ...chat }: Conversation) =>
  isPacket ? { ...chat, message: `[${packetName()}] ${chat.message}` } : chat

const kept = () => `host-chats-${userId()}`

/** Whoever uses the phone next finds nobody's chats on it. */
function forget(): void {
  for (const key of preferences.keys()) if (key.startsWith('host-chats-')) preferences.remove(key)
}

/** The user's conversations; without an answer those of the last time. */
export async function list(): Promise<Omit<Conversation, 'isPacket'>[]> {
  if (!userId()) return []
  const place = kept()
  try {
    const chats = ((await ask<Conversation[] | null>('list')) ?? []).map(inWords)
    if (kept() === place) preferences.write(place, JSON.stringify(chats))
    return chats
  } catch (error) {
    const last = preferences.read(place)
    if (!last) throw error
    return JSON.parse(last)
  }
}

/** What a window of the chat does when something was said. */
export const windows = new Set<() => void>()
let line: WebSocket | undefined
/** Whom it tells of. Another window of this browser may have changed the saved user. */
let heard = ''

function tell(text: string): void {
  const { conversation, unread } = JSON.parse(text)
  const said = { newMessage: conversation && JSON.stringify(inWords(conversation)), unReadChatCount: unread }
  // Friends and groups are told as the client hears them.
  host.event('qv_parley_handler', conversation ? JSON.stringify(said) : text)
  for (const renew of windows) renew()
}

function tellLogIn(): void {
  host.event('qv_parley_handler', JSON.stringify({ loginListener: userId() }))
  for (const renew of windows) renew()
}

function connect(isAgain = false): void {
  heard = userId()
  const own = new WebSocket(`${location.origin.replace('http', 'ws')}/host/events/${heard}`)
  line = own
  own.onmessage = ({ data }) => tell(String(data))
  own.onclose = () => setTimeout(() => line === own && connect(true), 1000)
  // Nobody has told what was said in between.
  if (isAgain) own.onopen = tellLogIn
}

/** A line that the phone has lost may stay silent for minutes before it ends by itself. */
function reconnect(): void {
  const old = line
  if (old) connect(true)
  old?.close()
}
addEventListener('online', reconnect)
let left = 0
document.addEventListener('visibilitychange', () => {
  if (document.hidden) left = Date.now()
  else if (Date.now() - left >= 10_000) reconnect()
})

export function logIn(user: string): void {
  if (!hasChats) return
  const isNew = user !== heard || !line
  if (user !== userId()) forget()
  preferences.write(saved, user)
  if (!isNew) return
  const old = line
  connect()
  old?.close()
  tellLogIn()
}

export function logOut(): void {
  forget()
  preferences.remove(saved)
  const old = line
  line = undefined
  old?.close()
  // They close themselves.
  for (const renew of windows) renew()
}
