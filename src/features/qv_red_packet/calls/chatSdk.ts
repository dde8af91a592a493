import { channel } from 'platform/channels'
import { text } from 'platform/read'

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
