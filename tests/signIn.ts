import type { Page } from '@playwright/test'

/** Does something to the exchange from outside; exchange/control.ts lists what there is. */
export async function control<T>(page: Page, act: string, values: object = {}): Promise<T> {
  const { data, error } = await (await page.request.post(`/control/${act}`, { data: values })).json()
  if (error) throw new Error(error)
  return data
}

/** Until the client has written what it keeps: a window that rests holds no files. */
export const untilStored = (page: Page) =>
  page.waitForFunction(async () => !(await navigator.locks.query()).held?.some(({ name }) => name === 'database'))

/** Gives the open client a session of a known user, as a log-in does, without going through its pages. */
export async function signIn(page: Page, name = 'full'): Promise<void> {
  const token = await control<string>(page, 'session', { name })
  await page.waitForFunction(() => globalThis.qvDoor)
  await page.evaluate(async (token) => {
    if (!globalThis.qvDoor) return
    const { session, startUp } = globalThis.qvDoor
    // The start would put the stored session in the place of this one.
    while (!startUp.sessionKnown) await new Promise((resolve) => setTimeout(resolve, 20))
    await session.updateUserInfo(await session.recordOf({ userId: '', token }), { isUpdate: false })
  }, token)
}
