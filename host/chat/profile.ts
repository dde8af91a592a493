import { ask as askUser, choose } from '../dialog'
import { element } from '../element'
import { ask, userId as ownId } from './engine'
import { isOnlyInApp } from './onlyInApp'
import { callClient, openRoom } from './room'
import { texts } from './texts'

/** What somebody is called; nothing for an id that nobody has. */
const nameOf = (userId: string) => ask<string | null>('person', { id: userId })

/** A call to somebody, which nobody answers here. */
const call = (name: string) => choose(`${texts().calling} ${name}…`, [texts().hangUp])
export async function callUser(userId: string): Promise<void> {
  if (await isOnlyInApp()) return
  const name = await nameOf(userId)
  if (name) await call(name)
}

type About = Record<string, string | number | undefined> | undefined

/** Who somebody is, with the ways to reach them. */
export async function openProfile(userId: string): Promise<void> {
  if (await isOnlyInApp()) return
  const text = texts()
  const name = await nameOf(userId)
  if (!name) return void (await choose(text.nobody, ['OK']))
  const [friends, history] = await Promise.all([
    ask<{ userId: string }[]>('friends'),
    callClient('getUserHistory30d', { fdUserId: userId }) as Promise<About>,
  ])
  const isFriend = friends.some((friend) => friend.userId === userId)
  const lines = [
    `${text.orders}: ${history?.orderCount ?? '--'}`,
    `${text.completed}: ${history?.completeRate ?? '--'}`,
  ]
  const chosen = await askUser<'chat' | 'call' | 'friend'>(name, (box, answer) => {
    box.append(...lines.map((textContent) => element('p', { textContent })))
    // Nobody talks with themselves.
    if (userId === ownId()) return
    box.append(
      element('button', { textContent: text.chat, onclick: () => answer('chat') }),
      element('button', { textContent: text.call, onclick: () => answer('call') }),
      element('button', { textContent: isFriend ? text.remove : text.add, onclick: () => answer('friend') }),
    )
  })
  if (chosen === 'chat') await openRoom(userId)
  if (chosen === 'call') await call(name)
  if (chosen !== 'friend') return
  const isDone = await ask('setFriend', { id: userId, isFriend: !isFriend }).then(
    () => true,
    () => false,
  )
  await choose(isDone ? (isFriend ? text.removed : text.added) : text.failed, ['OK'])
}
