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

/** A further native screen is another window on the same stored state. */
export function showFeatureActivity({ route, params }: { route: string; params: string }): void {
  // It runs on the same phone.
  const address = new URLSearchParams(location.search)
  address.delete('link')
  address.set('route', params ? `${route}?{"pageParams":${params}}` : route)
  window.open(`/?${address}`, '_blank')
}

/** Ends such a screen, at the wish of the client in it. The first one stays. */
export const closeFeatureActivity = () => window.close()
