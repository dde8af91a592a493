import { encodeMessage } from 'platform/channels'
import { preferences } from 'platform/preferences'
import { settings } from 'platform/settings'
import { ask as askUser, choose } from '../dialog'
import { element } from '../element'
import { host } from '../main'
import * as files from '../qv_files'
import { ask, list, me, newId, say, userId } from './engine'
import { isOnlyInApp } from './onlyInApp'
import { callUser, openProfile } from './profile'
import { openRoom } from './room'
import { texts } from './texts'

// More methods of the chat engine's channel: people, searching, sharing and notifications.

/** Somebody in a list has one id, somebody who was searched for the other one. */
export const gotoFriendInfoView = ({ userId, friendSourceUserUid }: Record<string, string>) =>
  openProfile(userId || friendSourceUserUid || '')
export const doVoiceCall = ({ userId }: { userId: string }) => callUser(userId)

/** A list goes to the client as one text. */
const listed = (method: string) => async () => JSON.stringify((userId() && (await ask(method))) || [])
export const getContractFriendsList = listed('friends')
export const getCustomerRosterList = listed('customers')
export const getGroupList = listed('groups')
export const getTopicList = listed('topics')
export const getMedalListJson = listed('medals')

async function begin(rosterList: string, isTopic: boolean): Promise<number> {
  const people = JSON.parse(rosterList).map(({ userId }: { userId: string }) => userId)
  await ask('begin', { people, isTopic })
  return 200
}
export const createGroupChat = ({ rosterList }: { rosterList: string }) => begin(rosterList, false)
export const createTopicChat = ({ rosterList }: { rosterList: string }) => begin(rosterList, true)

export const getUserType = async () => (await me()).roles
export const getWhitelistLevel = () => '1'
/** The server has it already. */
export const updateParleyUserTypeIndex = () => host.event('qv_parley_handler', JSON.stringify({ userInfoUpdate: '' }))

/** What the user's card shows as a QR code, and what becomes of it when others scan it. */
export const getUserQRUrl = () => userId() && `${settings.chatDownloadPage}?qrcode=${userId()}`
export const scanQrCodeAddFriendOrGroup = ({ qrcodeUrl }: { qrcodeUrl: string }) =>
  openProfile(new URL(qrcodeUrl).searchParams.get('qrcode') ?? '')

/** The chat's web page shows a code. Who scans it is asked whether to let that page in. */
export async function scanLoginParley({ scanContent }: { scanContent: string }): Promise<void> {
  if (await isOnlyInApp()) return
  const text = texts()
  const [, code] = /[?&]id=([^&#]+)/.exec(scanContent) ?? []
  const answer = (state: 'scanned' | 'confirmed' | 'cancelled') => ask<boolean>('scanLogin', { code, state })
  const isKnown = await answer('scanned')
  if (!isKnown) await choose(text.expired, [])
  else if ((await choose(text.letIn, [text.signIn, text.refuse])) === text.signIn) await answer('confirmed')
  else await answer('cancelled')
}

/** Lets the user choose one of their chats. */
async function chooseChat(title: string): Promise<string | undefined> {
  if (await isOnlyInApp()) return
  const chats = await list()
  const name = await choose(title, [...new Set(chats.map(({ chatName }) => chatName))])
  return chats.find(({ chatName }) => chatName === name)?.chatId
}

interface Friend {
  userId: string
  nickname: string
  remarkName: string
}

/** Finds chats and friends by their names, also by the one that the user has given them. */
export async function gotoSearch(): Promise<void> {
  if (await isOnlyInApp()) return
  if (!userId()) return
  const text = texts()
  const [chats, friends] = await Promise.all([list(), ask<Friend[]>('friends').catch(() => [])])
  const names = new Map([
    ...chats.map(({ chatId, chatName }) => [chatId, chatName] as const),
    ...friends.map((one) => [one.userId, [one.remarkName, one.nickname].filter(Boolean).join(' · ')] as const),
  ])
  const chatId = await askUser<string>(text.search, (box, answer) => {
    const field = element('input', { type: 'search', ariaLabel: text.search, placeholder: text.search })
    const found = element('div')
    field.oninput = () => {
      const wanted = field.value.trim().toLowerCase()
      const rows = [...names].filter(([, name]) => name.toLowerCase().includes(wanted))
      found.replaceChildren(
        ...(rows.length
          ? rows.map(([id, textContent]) => element('button', { textContent, onclick: () => answer(id) }))
          : [element('p', { textContent: text.nothing })]),
      )
    }
    field.oninput(new InputEvent('input'))
    // The field stays where it is while the list below it changes.
    box.style.marginTop = '48px'
    box.append(field, found)
  })
  if (chatId) await openRoom(chatId, { name: names.get(chatId) })
}

/** A saved file on Android, bytes on iOS. */
export async function shareImageToChat({
  shareImagePath = '',
  imageBytes,
}: {
  shareImagePath?: string
  imageBytes?: Uint8Array
}) {
  const bytes = imageBytes ?? (await files.read({ path: shareImagePath }))?.bytes
  const chatId = bytes && (await chooseChat(texts().chat))
  if (!chatId) return
  const picture = encodeMessage({ args: bytes }).replace(/^.*"\$bytes":"|".*$/g, '')
  await say(chatId, { text: texts().picture, picture: `data:image/png;base64,${picture}` }, newId())
  await openRoom(chatId)
}
export async function shareLinkToChat({ url, title = url }: { url?: string; title?: string }) {
  const chatId = url && (await chooseChat(texts().chat))
  if (!chatId) return
  await say(chatId, { text: title, link: url }, newId())
  await openRoom(chatId)
}
export const parleyShortLink = ({ originUrl }: { originUrl: string }) => originUrl

/** Everybody is told of messages, on a phone that allows it, until they say otherwise. */
const isOn = (key: string) => preferences.read(key) !== 'off'
const turn = (key: string, on: boolean) => preferences.write(key, on ? 'on' : 'off')

const choice = () => `host-messages-${userId()}`
export const chatMsgNofifyFlag = () => isOn(choice())
export const setChatMsgNotifyFlag = ({ chatNotifyFlag }: { chatNotifyFlag: boolean }) => turn(choice(), chatNotifyFlag)

const phone = 'host-notifications'
export const getPhoneSystemNotifyState = () => isOn(phone)

/** The page of the phone's own settings, while the client is in the background. */
export async function gotoSetPhoneSystemNotify(): Promise<void> {
  const tell = () => document.dispatchEvent(new Event('visibilitychange'))
  Object.defineProperty(document, 'hidden', { value: true, configurable: true })
  tell()
  await askUser('Notifications', (box) => {
    const label = document.createElement('label')
    const check = Object.assign(document.createElement('input'), { type: 'checkbox', checked: isOn(phone) })
    check.onchange = () => turn(phone, check.checked)
    label.append(check, 'QV')
    box.append(label)
  })
  Reflect.deleteProperty(document, 'hidden')
  tell()
}
