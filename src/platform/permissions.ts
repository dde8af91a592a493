import { channel } from './channels'

export type Permission = 'storage' | 'camera' | 'microphone' | 'phone'
type PermissionStatus = 'granted' | 'denied'
export type PermissionAnswers = Partial<Record<Permission, PermissionStatus>>

/** Asks the user for what is not granted yet. */
export async function requestPermissions(...permissions: Permission[]): Promise<PermissionAnswers> {
  const answers = await channel('qv_device').invoke<PermissionAnswers>('requestPermissions', { permissions })
  return Object.fromEntries(permissions.map((one) => [one, answers?.[one] === 'granted' ? 'granted' : 'denied']))
}
