import type { ReactNode } from 'react'
import { type PageOptions, pushPage } from './QVNavigator'

type View<P> = (props: P) => ReactNode
/** The props of the page: `From` is the page itself or the module that has it under the page's name. */
type Props<From, Name> = (Name extends keyof From ? From[Name] : From) extends View<infer P> ? P : never
type Result<P> = P extends { close: (result?: infer R) => void } ? R : undefined

/** The page with the texts and numbers that it opens with. */
const placeOf = (name: string, props: object) =>
  `${name} ${Object.entries(props).filter(([, value]) => typeof value !== 'object' && typeof value !== 'function')}`

/**
 * How a page is opened, whose code loads at that moment: from the module that has it under the page's name, or else by
 * a function that finds it. What the page gives to its `close` is what the opener gets:
 *   export const openPasswordPage = definePage('PasswordPage', () => import('./PasswordPage'))
 *   if (await openPasswordPage({ type: 'set' })) …
 */
export function definePage<Name extends string, From extends View<never> | Record<Name, View<never>>>(
  name: Name,
  load: () => Promise<From>,
  options?: PageOptions | ((props: Omit<Props<From, Name>, 'close'>) => PageOptions),
) {
  type Given = Omit<Props<From, Name>, 'close'>
  type Closed = Result<Props<From, Name>>
  return (...[props = {} as Given]: object extends Given ? [Given?] : [Given]): Promise<Closed | undefined> =>
    pushPage<Closed>(
      name,
      async (close) => {
        const from = await load()
        const Page = (typeof from === 'function' ? from : (from as Record<Name, unknown>)[name]) as View<object>
        return <Page {...({ ...props, close } as object)} />
      },
      { place: placeOf(name, props), ...(typeof options === 'function' ? options(props) : options) },
    )
}
