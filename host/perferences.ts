import { choose } from './dialog'

let jump = new URLSearchParams(location.search).get('link') ?? ''

/** The link that opened the client, told once. */
export function getParamJumpInfo(): string {
  const link = jump
  jump = ''
  return link
}

/** No native pages lie over the client. */
export const getStackSize = () => 0
export const changeTheme = () => {}

/** The screens of the last second: a double tap opens one. */
const justOpened = new Set<string>()

/** A further native screen is another window on the same stored state. */
export async function showFeatureActivity({ route, params }: { route: string; params: string }): Promise<void> {
  const screen = `${route} ${params}`
  if (justOpened.has(screen)) return
  justOpened.add(screen)
  setTimeout(() => justOpened.delete(screen), 1000)
  if (route.includes('RedPacket') && (await (await import('./chat/onlyInApp')).isOnlyInApp())) return
  // It runs on the same phone.
  const address = new URLSearchParams(location.search)
  address.delete('link')
  address.set('route', params ? `${route}?{"pageParams":${params}}` : route)
  const open = () => window.open(`/?${address}`, '_blank')
  // A browser may want a tap of its own for it.
  if (!open() && (await choose('QV', [(await import('./chat/texts')).texts().open]))) open()
}

/** Ends such a screen, at the wish of the client in it. The first one stays. */
export const closeFeatureActivity = () => window.close()
