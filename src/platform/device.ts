import { channel } from './channels'
import { wait } from './timer'
import { frameAddress } from './webFrame'

const asked = (name: string) => new URLSearchParams(globalThis.location?.search).get(name)

/** What the host says of itself in the address under which it opens the client. */
export const device = {
  get platform(): 'android' | 'ios' {
    return asked('platform') === 'ios' ? 'ios' : 'android'
  },
  get isIOS(): boolean {
    return device.platform === 'ios'
  },
  get isAndroid(): boolean {
    return device.platform === 'android'
  },
  /** The screen to start with: "/" is the home shell. */
  get startRoute(): string {
    return asked('route') ?? '/'
  },
  get version(): string {
    return asked('version') ?? '1.0.0'
  },
  get buildNumber(): string {
    return asked('build') ?? '1'
  },
}

/** The device's own id and its name, as the exchange lists it among a user's devices; '' where the host doesn't tell. */
export async function deviceInfo(): Promise<{ id: string; name: string }> {
  const asked = channel('qv_device').invoke<{ id?: string; name?: string }>('getDeviceInfo')
  const info = await Promise.race([asked, wait(2000)]).catch((error) =>
    console.warn(`The device has no name. ${error}`),
  )
  return { id: info?.id ?? '', name: info?.name ?? '' }
}

/** Whether somebody has opened the phone's own locks (root, jailbreak), which no app can rely on any more. */
export const isTampered = (): Promise<boolean> =>
  channel('qv_device')
    .invoke<boolean>('isTampered')
    .then(
      (answer) => answer === true,
      () => false,
    )

/** A light tap that the finger feels. */
export function lightHaptic(): void {
  globalThis.navigator?.vibrate?.(10)
}

/** Opens an address outside the client, and tells whether the system has something to open it with. */
export function openOutside(url: string): boolean {
  const canOpen = /^(https?|mailto|tel|market|itms-apps):/i.test(url)
  if (canOpen) window.open(frameAddress(url) ?? url, '_blank', 'noopener')
  return canOpen
}

/** Turns the screen, or lets the user turn it, where the system allows that. */
export async function allowOrientation(orientation: 'any' | 'portrait' | 'landscape'): Promise<void> {
  const screen = globalThis.screen?.orientation as
    | (ScreenOrientation & { lock?: (to: string) => Promise<void> })
    | undefined
  await screen?.lock?.(orientation).catch(() => {})
}
