import { definePage } from 'qv_common/navigator/definePage'

// The pages about people. They are opened from the messages, so the start does without them.

export const openContactsPage = definePage('CommunityContractView', () => import('./contacts/CommunityContractView'))
export const openChoosePage = definePage('CommunityContractChoose', () => import('./choose/CommunityContractChoose'))
export const openSelectPage = definePage(
  'CommunityContractSelectDefault',
  () => import('./choose/CommunityContractChoose'),
)
export const openMyIdCard = definePage('CommunityMyIdCard', () => import('./card/CommunityMyIdCard'))
export const openMedalPage = definePage('SetMedalPage', () => import('./medals/SetMedalPage'))
export const openAddFriendPage = definePage(
  'CommunityQrcodeAddFriend',
  () => import('./friends/CommunityQrcodeAddFriend'),
)
export const openFindFriendPage = definePage(
  'CommunityContactAddFriend',
  () => import('./friends/CommunityContactAddFriend'),
)
