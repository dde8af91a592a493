import { address } from '../shared/addresses'
import { type Chat, chatKinds, officialChat } from '../world/Chats'
import { plainMedal } from '../world/Friends'
import { Refused } from '../world/Refused'
import { isVerified, type User } from '../world/users'
import type { World } from '../world/World'
import type { Ask } from './line'
import type { ChatCall } from './server'

// The people of the chat: friends, customers, groups and medals.

export const nameOf = ({ people }: World, userId: string): string => people.get(userId)?.nickName || userId

/** A medal's number is the bit of its owners' roles, too. */
const medals: { index: string; zh: string; en: string; isFor: (user: User) => boolean }[] = [
  { index: plainMedal, zh: '普通', en: 'Plain', isFor: () => true },
  { index: '13', zh: '交易达人', en: 'Top trader', isFor: ({ isTalent }) => isTalent },
  { index: '14', zh: '贵宾', en: 'VIP', isFor: ({ vipLevel }) => vipLevel > 0 },
  { index: '15', zh: '商家', en: 'Merchant', isFor: ({ merchantType }) => merchantType > 0 },
]

const customersOf = ({ people }: World, userId: string) => people.all.filter(({ invitedBy }) => invitedBy === userId)

/** The number whose bits are somebody's roles. */
function rolesOf(world: World, user: User): string {
  const servesCustomers = customersOf(world, user.userId).length > 0 && 5
  const own = medals.filter(({ isFor }) => isFor(user)).map(({ index }) => Number(index))
  return String([servesCustomers, ...own].reduce<number>((roles, bit) => (bit ? roles | (1 << bit) : roles), 0))
}

/** Somebody as a user has them in their lists. */
function contact(world: World, userId: string, other: User) {
  const friend = world.friends.of(userId).get(other.userId)
  return {
    userId: other.userId,
    nickname: nameOf(world, other.userId),
    avatar: other.headUrl,
    openUserId: other.userId,
    remarkName: friend?.remark ?? '',
    userType: rolesOf(world, other),
    isMe: other.userId === userId,
    showLabelIndex: world.friends.medalOf(other.userId),
    favouriteStatus: friend?.isFavourite ? '1' : '0',
    converStatus: isVerified(other) ? '1' : '0',
    addTime: String(friend?.time ?? 0),
  }
}

const group = ({ id, kind, name, members }: Chat) => ({
  groupId: id,
  groupName: name,
  memberNum: String(members.size),
  groupType: chatKinds[kind],
  groupAvatar: kind === 'coin' ? address('img1', `/coin/${name}.svg`) : '',
})

const friends = ({ world, userId }: Pick<Ask, 'world' | 'userId'>) =>
  [...world.friends.of(userId).keys()].flatMap((id) => {
    const other = world.people.get(id)
    return other ? [contact(world, userId, other)] : []
  })

/** All that a user belongs to, and the chats that are open to everyone. */
const groups = ({ world, userId }: Pick<Ask, 'world' | 'userId'>) => world.chats.joined(userId, 'group').map(group)
const topics = ({ world, userId }: Ask) =>
  [world.chats.get(officialChat), ...world.chats.coinChats, ...world.chats.joined(userId, 'topic')].flatMap((chat) =>
    chat ? [group(chat)] : [],
  )

function begin({ world, userId, values }: Ask) {
  const chosen = (values.people as string[]).filter((id) => world.people.get(id))
  if (!chosen.length) throw new Refused('1002', 'A group needs somebody else')
  const members = [...new Set([userId, ...chosen])]
  const name = members.map((id) => nameOf(world, id)).join(', ')
  const chat = world.chats.begin(values.isTopic ? 'topic' : 'group', name, members)
  world.chats.say(chat, userId, { text: 'Hello everyone' })
  for (const id of members) world.friends.tell(id, 'groups')
}

/** What the engine asks of them. */
export const contactMethods: Record<string, (ask: Ask) => unknown> = {
  person: ({ world, values }) => world.people.get(String(values.id)) && nameOf(world, String(values.id)),
  friends,
  customers: ({ world, userId }) => customersOf(world, userId).map((one) => contact(world, userId, one)),
  groups,
  topics,
  begin,
  me({ world, userId }) {
    const user = world.people.get(userId)
    return { roles: user && rolesOf(world, user), medal: world.friends.medalOf(userId) }
  },
  medals: () =>
    medals.map(({ index, zh, en }) => ({
      chineseName: zh,
      englishName: en,
      avatarBoxUrl: address('img1', `/medal/frame/${index}.svg`),
      medalUrl: address('img1', `/medal/sign/${index}.svg`),
      userTypeIndex: index,
      chineseRemark: '',
      englishRemark: '',
    })),
  setFriend({ world, userId, values }) {
    const id = String(values.id)
    if (id === userId || !world.people.get(id)) throw new Refused('1002', `${id} cannot become a friend`)
    if (values.isFriend) world.friends.add(userId, id)
    else world.friends.remove(userId, id)
  },
}

/** Tells a user's engine when their friends or groups are others now, in the form in which it tells its clients. */
export function followContacts(world: World, userId: string, send: (text: string) => void): () => void {
  const hear = (who: string, what: 'friends' | 'groups') => {
    if (who !== userId) return
    const about = { world, userId }
    const event =
      what === 'friends'
        ? { rosterListener: JSON.stringify(friends(about)) }
        : { groupListener: JSON.stringify(groups(about)) }
    send(JSON.stringify(event))
  }
  world.friends.listeners.add(hear)
  return () => void world.friends.listeners.delete(hear)
}

/** A client's user wears another one of their medals. */
export function wearMedal({ world, user, values }: ChatCall): undefined {
  const medal = medals.find(({ index }) => index === values.labelId)
  if (values.userQVUid !== user.userId || !medal?.isFor(user))
    throw new Refused('100007', { zh: '您没有该勋章', en: 'You do not have this medal' })
  world.friends.wear(user.userId, medal.index)
}
