import type { Method } from '../../call'
import { pageOf } from '../../shared/records'
import { timeText } from '../../shared/timeText'
import type { Device } from '../../world/users'

const shown = ({ id, name, osType, time, city, ip }: Device) => ({
  id,
  deviceName: name,
  osType,
  loginTime: time,
  city,
  ip,
})

/** Where the user is signed in: first the device that asks. */
export const getDeviceList: Method = ({ user, device }) => {
  const isOther = ({ mark }: Device) => Number(mark !== device)
  return user.devices.toSorted((a, b) => isOther(a) - isOther(b)).map(shown)
}

/** Signs the user out on another device. */
export const removeDevice: Method = ({ world, user, need }) => {
  const id = Number(need('id'))
  for (const { mark } of user.devices.filter((device) => device.id === id)) world.people.signOut(user, mark)
}

/** When and where the user has signed in on a device. What is called a number of pages is one of records. */
export const getDeviceDetail: Method = ({ user, need, values: { pageIndex } }) => {
  const id = Number(need('id'))
  const all = user.signIns.filter((one) => one.id === id)
  return { totalPage: all.length, list: pageOf(all, { pageIndex }).map(shown) }
}

/** The same for all devices. */
export const getSafeLog: Method = ({ user, values: { pageIndex } }) => {
  const { userId, signIns } = user
  const safeLogs = pageOf(signIns, { pageIndex }).map(({ name, osType, time, city, ip }) => ({
    id: time,
    myId: 0,
    checked: 1,
    city,
    ip,
    date: time,
    dateShow: timeText(time),
    describe: '',
    terminal: osType,
    terminalName: name,
    userId,
  }))
  return { totalCount: signIns.length, safeLogs }
}
