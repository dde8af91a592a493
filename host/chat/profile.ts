import { ask as askUser, choose } from '../dialog'
import { element } from '../element'
import { texts } from './looks'
import { callClient, openRoom } from './room'

/** A call to somebody, which nobody answers here. */
export const callUser = (name: string) => choose(`${texts().calling} ${name}…`, [texts().hangUp])

/** Who somebody is, with the ways to reach them. */
export async function openProfile(userId: string, nickname = ''): Promise<void> {
  const text = texts()
  const [user, history] = (await Promise.all([
    callClient('getFdUserInfo', { fdUserId: userId }),
    callClient('getUserHistory30d', { fdUserId: userId }),
  ])) as Record<string, string | number | undefined>[]
  const name = String(user?.nickName || nickname || userId)
  const lines = [
    `${text.orders}: ${history?.orderCount ?? '--'}`,
    `${text.completed}: ${history?.completeRate ?? '--'}`,
  ]
  const chosen = await askUser<'chat' | 'call'>(name, (box, answer) => {
    box.append(
      ...lines.map((textContent) => element('p', { textContent })),
      element('button', { textContent: text.chat, onclick: () => answer('chat') }),
      element('button', { textContent: text.call, onclick: () => answer('call') }),
    )
  })
  if (chosen === 'chat') await openRoom(userId)
  if (chosen === 'call') await callUser(name)
}
