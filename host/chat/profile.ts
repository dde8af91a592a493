import { ask as askUser, choose } from '../dialog'
import { element } from '../element'
import { ask, userId as ownId } from './engine'
import { callClient, openRoom } from './room'
import { texts } from './texts'

/** A call to somebody, which nobody answers here. */
export const callUser = (name: string) => choose(`${texts().calling} ${name}…`, [texts().hangUp])

type About = Record<string, string | number | undefined> | undefined

/** Who somebody is, with the ways to reach them. */
export async function openProfile(userId: string, nickname = ''): Promise<void> {
  const text = texts()
  const [friends, user, history] = await Promise.all([
    ask<{ userId: string }[]>('friends'),
    callClient('getFdUserInfo', { fdUserId: userId }) as Promise<About>,
    callClient('getUserHistory30d', { fdUserId: userId }) as Promise<About>,
  ])
  const isFriend = friends.some((friend) => friend.userId === userId)
  const name = String(user?.nickName || nickname || userId)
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
  if (chosen === 'call') await callUser(name)
  if (chosen === 'friend') await ask('setFriend', { id: userId, isFriend: !isFriend })
}
