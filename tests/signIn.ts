import type { Page } from '@playwright/test'

/** Does something to the exchange from outside; exchange/control.ts lists what there is. */
export async function control<T>(page: Page, act: string, values: object = {}): Promise<T> {
  const { data, error } = await (await page.request.post(`/control/${act}`, { data: values })).json()
  if (error) throw new Error(error)
  return data
}

/** Gives the open client a session of a known user, as a log-in does, without going through its pages. */
export async function signIn(page: Page, name = 'full'): Promise<void> {
  const token = await control<string>(page, 'session', { name })
  await page.evaluate(async (token) => {
    interface Part {
      sharedInstance?: { requestUserInfo?: (options: object) => Promise<void>; token: string }
      sessionKnown?: boolean
    }
    // The session's manager lives in the client's first script, under a name that the build has shortened.
    const script = document.querySelector<HTMLScriptElement>('script[type=module]')?.src ?? ''
    const parts: (Part | undefined)[] = Object.values(await import(script))
    const session = parts.find((part) => part?.sharedInstance?.requestUserInfo)?.sharedInstance
    // The start would put the stored session in the place of this one.
    const startUp = parts.find((part) => part?.sessionKnown !== undefined)
    while (startUp?.sessionKnown === false) await new Promise((resolve) => setTimeout(resolve, 20))
    if (!session?.requestUserInfo) throw new Error('The session was not found')
    session.token = token
    await session.requestUserInfo({ isUpdate: false })
  }, token)
}
