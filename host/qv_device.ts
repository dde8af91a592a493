import { allowOrientation } from 'platform/device'
import { preferences } from 'platform/preferences'
import { choose } from './dialog'

/** An id that stays with this browser. */
export function deviceId(): string {
  const id = preferences.read('host-device-id') || crypto.randomUUID?.() || String(Math.random()).slice(2)
  preferences.write('host-device-id', id)
  return id
}

const name = () => /Edg|Firefox|Chrome|Safari/.exec(navigator.userAgent)?.[0] ?? 'Browser'

export const getDeviceInfo = () => ({ id: deviceId(), name: name() })

/** A phone without its locks, to try what the client says to it: `?tampered`. */
export const isTampered = () => new URLSearchParams(location.search).has('tampered')

/** A browser asks by itself when the camera or the microphone is used. */
export const requestPermissions = ({ permissions }: { permissions: string[] }) =>
  Object.fromEntries(permissions.map((one) => [one, 'granted']))

/** A browser's settings for a page stand beside its address. */
export const openAppSettings = () => choose('Allow the camera in the settings beside the address of this page', ['OK'])

let turned = Promise.resolve()

/** A browser turns the phone only for a page that fills the screen, and gives that only soon after a tap. */
export function setWholeScreen({ isWhole }: { isWhole: boolean }): Promise<void> {
  const turn = async () => {
    if (isWhole) await document.documentElement.requestFullscreen?.({ navigationUI: 'hide' })
    else if (document.fullscreenElement) await document.exitFullscreen()
  }
  turned = turned
    .then(turn)
    .catch(() => {})
    .then(() => allowOrientation(isWhole ? 'landscape' : 'portrait'))
  return turned
}
