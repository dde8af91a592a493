import { channel } from 'platform/channels'
import { number, text } from 'platform/read'

/** What the native chat does for red packets. */
export const sdk = channel('com.mirn.parley')

export const UserInfoUtils = {
  /** The signed-in user as the native chat describes them. */
  getUserInfo: async (): Promise<Record<string, unknown>> => JSON.parse(text(await sdk.invoke('getUserInfo'))),
}

export const MessageHelper = {
  /** Puts a red packet that has been sent into its chat. */
  addRedPacketMessage: (message: Record<string, string>) => sdk.invoke('addRedPacketMessage', message),
}

/** How the native chat reaches its server. A proxy that it needs is set for the whole web view, by the host. */
export const NetworkUtils = {
  getBaseUrl: async () => text(await sdk.invoke('getBaseUrl')),
  getHeaders: async (envelope: object): Promise<Record<string, string>> =>
    JSON.parse(text(await sdk.invoke('getHeaders', envelope))),
  /** In seconds. */
  getReceiveTimeout: async () => number(await sdk.invoke('getReceiveTimeout')),
  getImageDownloadUrl: async () => text(await sdk.invoke('getImageDownloadUrl')),
}
