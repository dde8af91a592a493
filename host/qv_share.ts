import { copyText } from 'platform/clipboard'
import { device } from 'platform/device'
import { choose } from './dialog'
import { host } from './main'

export const setLanguage = () => {}
export const setTheme = () => {}

interface ShareInfo {
  url?: string
  imageBytes?: Uint8Array
}

/** The share sheet. Only on iOS do pictures and links from it reach the chat. */
export async function showQVShare({ shareInfo = {} }: { shareInfo?: ShareInfo }): Promise<void> {
  const { url, imageBytes } = shareInfo
  const call = (method: string, args: unknown) => host.call('qv_share', method, args)
  const targets: Record<string, () => unknown> = {
    ...(device.isIOS && url && { 'QV chat': () => call('shareLinkToChat', shareInfo) }),
    ...(device.isIOS && imageBytes && { 'QV chat': () => call('shareImageToChat', { imageBytes }) }),
    ...(imageBytes && { '↓ PNG': () => call('saveImage', { imageBytes }) }),
    ...(url && {
      [url]: async () => {
        const link = String((await call('parleyShortLink', { originUrl: url })) ?? url)
        // Or it is there to be copied by hand.
        if (!(await copyText(link))) await choose(link, ['OK'])
      },
    }),
  }
  const target = await choose('QV', Object.keys(targets))
  if (target) await targets[target]?.()
}
