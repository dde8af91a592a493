import { enableStaticRendering } from 'mobx-react-lite'
import { QVHome } from 'qv_home/QVHome'
import { type Language, Localized } from 'qv_localizable/Localized'
import { QVMarket } from 'qv_market/QVMarket'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { renderToStaticMarkup } from 'react-dom/server'
import { renderHomePage } from './HomePage'
import { HomeTabBar } from './HomeTabBar'

// What the build writes into index.html, so that the home screen is seen before any script has come. The client then
// draws the same in its place.

const rule = (root: string, style: 'dark' | 'light') =>
  `${root}{color-scheme:${style};${ThemeManager.variables(style)
    .map((variable) => variable.join(':'))
    .join(';')}}`

export const colours = `<style>${rule(':root', 'dark')}${rule(':root.light', 'light')}</style>`

// Views draw without following anything, and nothing is asked of the exchange.
enableStaticRendering(true)
void new QVMarket().setup()
void new QVHome().setup()

/** A script of a kind that browsers leave alone: the page draws only the one of the user's language. */
async function draw(language: Language): Promise<string> {
  Localized.changeLocale(language)
  const page = await renderHomePage()
  const home = renderToStaticMarkup(
    // Nothing answers a tap yet.
    <div inert aria-hidden className="flex h-full flex-col bg-dark01">
      <main className="relative min-h-0 grow">{page}</main>
      <HomeTabBar chosen="home" moves={0} unread={0} onChoice={() => {}} />
    </div>,
  )
  return `<script type="text/html" lang="${language}">${home}</script>`
}

const drawn: string[] = []
for (const language of ['zh', 'en', 'id', 'vi'] as const) drawn.push(await draw(language))
export const home = drawn.join('\n')
