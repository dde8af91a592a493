import type { ReactNode } from 'react'
import { type PageOptions, pushPage } from './QVNavigator'

type Result<P> = P extends { close: (result?: infer R) => void } ? R : undefined

/**
 * How a page is opened, whose code loads at that moment. What a page gives to its `close` is what the opener gets:
 *   export const openPasswordPage = definePage('Password', async () => (await import('./PasswordPage')).PasswordPage)
 *   if (await openPasswordPage({ type: 'set' })) …
 */
export function definePage<P extends object>(
  name: string,
  load: () => Promise<(props: P) => ReactNode>,
  options?: PageOptions,
) {
  type Given = Omit<P, 'close'>
  return (...[props]: object extends Given ? [Given?] : [Given]): Promise<Result<P> | undefined> =>
    pushPage<Result<P>>(
      name,
      async (close) => {
        const View = await load()
        return <View {...({ ...props, close } as unknown as P)} />
      },
      options,
    )
}
