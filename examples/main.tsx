import { observer } from 'mobx-react-lite'
import { NavigatorView } from 'platform/Navigator'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { QVLoadingOverlay } from 'qv_common/widgets/QVLoadingOverlay'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import type { ComponentType } from 'react'
import { createRoot } from 'react-dom/client'
import '../src/style.css'

// Shows the shared views in their states, in the order of their names. `npm run dev` serves it at /examples/. To join,
// a view needs a file `View.example.tsx` beside it, with a component `Example`.

const files = import.meta.glob<ComponentType>('/src/**/*.example.tsx', { eager: true, import: 'Example' })
const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1, -'.example.tsx'.length)
const examples = Object.entries(files)
  .map(([path, Example]) => ({ name: nameOf(path), Example }))
  .sort((one, other) => (one.name < other.name ? -1 : 1))

const languages = ['zh', 'en', 'id', 'vi'] as const

const Examples = observer(() => (
  <CommonPage
    title="Shared views"
    useLargeTitle={false}
    actions={
      <>
        <AppBarButton
          onClick={() =>
            Localized.changeLocale(languages[(languages.indexOf(Localized.language) + 1) % languages.length] ?? 'en')
          }
        >
          {Localized.language}
        </AppBarButton>
        <AppBarButton onClick={() => ThemeManager.changeTheme(ThemeManager.style === 'dark' ? 'light' : 'dark')}>
          {ThemeManager.style}
        </AppBarButton>
      </>
    }
  >
    {examples.map(({ name, Example }) => (
      <section key={name} className="flex flex-col gap-12 border-dark04 border-b py-16">
        <h2 className="text-12 text-gray02">{name}</h2>
        <Example />
      </section>
    ))}
  </CommonPage>
))

ThemeManager.init()
Localized.init()
void pushPage('Examples', () => <Examples />)
createRoot(document.getElementById('root') as HTMLElement).render(
  <>
    <NavigatorView navigator={QVNavigator} broken={() => 'A page failed'} />
    <QVLoadingOverlay />
  </>,
)
