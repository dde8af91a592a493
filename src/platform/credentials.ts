import { channel } from './channels'

const host = channel('qv_credentials')

/**
 * The device's protected store: key store or keychain. A plain browser has none, so what goes here is of no use to who
 * reads it, such as a slow hash.
 */
export const credentials = {
  read: async (key: string): Promise<string> => (await host.invoke<string>('read', { key })) ?? '',
  write: async (key: string, value: string): Promise<void> => {
    await host.invoke('write', { key, value })
  },
}
