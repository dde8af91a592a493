import { definePage } from 'qv_common/navigator/definePage'

// The pages about people. They are opened from the messages, so the start does without them.

export const openContactsPage = definePage(
  'CommunityContractView',
  () => import('./pages/contacts/CommunityContractView'),
)
export const openChoosePage = definePage(
  'CommunityContractChoose',
  () => import('./pages/choose/CommunityContractChoose'),
)
export const openSelectPage = definePage(
  'CommunityContractSelectDefault',
  () => import('./pages/choose/CommunityContractChoose'),
)
export const openMyIdCard = definePage('CommunityMyIdCard', () => import('./pages/card/CommunityMyIdCard'))
export const openMedalPage = definePage('SetMedalPage', () => import('./pages/card/SetMedalPage'))
export const openAddFriendPage = definePage(
  'CommunityQrcodeAddFriend',
  () => import('./pages/friends/CommunityQrcodeAddFriend'),
)
export const openFindFriendPage = definePage(
  'CommunityContactAddFriend',
  () => import('./pages/friends/CommunityContactAddFriend'),
)
