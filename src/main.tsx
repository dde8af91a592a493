import { NavigatorView } from 'platform/Navigator'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { BrokenPage } from 'qv_common/widgets/BrokenPage'
import { Localized, languageFor } from 'qv_localizable/Localized'
import { NotFound } from 'qv_module_service/QVModuleService'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { createRoot } from 'react-dom/client'
import './style.css'

ThemeManager.changeTheme('dark')
await Localized.changeLocale(languageFor(navigator.language))
void pushPage('HomePage', () => <NotFound name="qv_home.HomePage" />)
createRoot(document.getElementById('root') as HTMLElement).render(
  <NavigatorView navigator={QVNavigator} broken={(again) => <BrokenPage again={again} />} />,
)
