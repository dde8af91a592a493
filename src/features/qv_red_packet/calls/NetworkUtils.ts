import { number, text } from 'platform/read'
import { sdk } from './chatSdk'

/** How the native chat reaches its server. A proxy that it needs is set for the whole web view, by the host. */
export const NetworkUtils = {
  getBaseUrl: async () => text(await sdk.invoke('getBaseUrl')),
  getHeaders: async (envelope: object): Promise<Record<string, string>> =>
    JSON.parse(text(await sdk.invoke('getHeaders', envelope))),
  /** In seconds. */
  getReceiveTimeout: async () => number(await sdk.invoke('getReceiveTimeout')),
  getImageDownloadUrl: async () => text(await sdk.invoke('getImageDownloadUrl')),
}
