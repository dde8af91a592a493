/** An id that stays with this browser. */
export function deviceId(): string {
  const id = localStorage.getItem('host-device-id') ?? crypto.randomUUID?.() ?? String(Math.random()).slice(2)
  localStorage.setItem('host-device-id', id)
  return id
}

const name = () => /Edg|Firefox|Chrome|Safari/.exec(navigator.userAgent)?.[0] ?? 'Browser'

export const getDeviceInfo = () => ({ id: deviceId(), name: name() })

/** A browser asks by itself when the camera or the microphone is used. */
export const requestPermissions = ({ permissions }: { permissions: string[] }) =>
  Object.fromEntries(permissions.map((one) => [one, 'granted']))
