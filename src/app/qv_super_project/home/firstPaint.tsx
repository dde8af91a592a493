import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { renderToStaticMarkup } from 'react-dom/server'
import { HomeTabBar } from './HomeTabBar'

// What the build writes into index.html, so that the home screen is seen before any script has come. The client then
// draws the same in its place.

const rule = (root: string, style: 'dark' | 'light') =>
  `${root}{color-scheme:${style};${ThemeManager.variables(style)
    .map((variable) => variable.join(':'))
    .join(';')}}`

export const colours = `<style>${rule(':root', 'dark')}${rule(':root.light', 'light')}</style>`

export const home = (['zh', 'en', 'id', 'vi'] as const)
  .map((language) => {
    Localized.changeLocale(language)
    return renderToStaticMarkup(
      // The page shows the one that the client is about to draw. Nothing answers a tap yet.
      <div lang={language} hidden inert aria-hidden className="flex h-full flex-col">
        <div className="grow" />
        <HomeTabBar chosen="home" moves={0} unread={0} onChoice={() => {}} />
      </div>,
    )
  })
  .join('\n')
