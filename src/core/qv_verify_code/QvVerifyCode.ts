import { channel } from 'platform/channels'

const host = channel('qv_verify_code')

/** The captcha. */
export const QvVerifyCode = {
  initNTEVerifyCode: async (verifyCode: string, { lang = 1 }: { lang?: number } = {}): Promise<void> => {
    await host.invoke('initNTEVerifyCode', { verifyCode, lang, timeout: 10000 })
  },
  /** The JSON text of its answer, or nothing when the user gave up. */
  openNTEVerifyCode: () => host.invoke<string>('openNTEVerifyCode'),
}
