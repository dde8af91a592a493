import { ask } from './dialog'

// The chat engine. As long as there is none here, the user has no conversations.
export const initParley = () => {}
export const changeTheme = () => {}
export const changeLaguage = () => {}
export const setVisitBaseDomain = () => {}
export const updateHttpDNSConfig = () => {}
export const updateKReferrerUserUid = () => {}
export const updateKUserInfo = () => {}
export const getChatList = () => '[]'
export const registerDeviceToken = () => 'browser'

/** Everybody is told of messages, on a phone that allows it, until they say otherwise. */
const isOn = (key: string) => localStorage.getItem(key) !== 'off'
const turn = (key: string, on: boolean) => localStorage.setItem(key, on ? 'on' : 'off')

let user = ''
export const loginParley = ({ token }: { token: string }) => {
  user = token
}
export const parleyLogout = () => {
  user = ''
}
const choice = () => `host-messages-${user}`
export const chatMsgNofifyFlag = () => isOn(choice())
export const setChatMsgNotifyFlag = ({ chatNotifyFlag }: { chatNotifyFlag: boolean }) => turn(choice(), chatNotifyFlag)

const phone = 'host-notifications'
export const getPhoneSystemNotifyState = () => isOn(phone)

/** The page of the phone's own settings, while the client is in the background. */
export async function gotoSetPhoneSystemNotify(): Promise<void> {
  const tell = () => document.dispatchEvent(new Event('visibilitychange'))
  Object.defineProperty(document, 'hidden', { value: true, configurable: true })
  tell()
  await ask('Notifications', (box) => {
    const label = document.createElement('label')
    const check = Object.assign(document.createElement('input'), { type: 'checkbox', checked: isOn(phone) })
    check.onchange = () => turn(phone, check.checked)
    label.append(check, 'QV')
    box.append(label)
  })
  Reflect.deleteProperty(document, 'hidden')
  tell()
}
