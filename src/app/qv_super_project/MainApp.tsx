import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { NavigatorView } from 'platform/Navigator'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { BrokenPage } from 'qv_common/widgets/BrokenPage'
import { LoadedScreen } from 'qv_common/widgets/LoadedScreen'
import { QVLoadingOverlay } from 'qv_common/widgets/QVLoadingOverlay'
import { isLockItself } from './home/AppLock'
import { MultiRouteUtils } from './MultiRouteUtils'
import { startUp } from './startUp'

/** The first page: the screen of the start route. Only the home screen knows how to wait for the session itself. */
const FirstPage = observer(() => {
  const { route } = startUp
  const load = async () => {
    if (route !== '/') await when(() => startUp.sessionKnown)
    return MultiRouteUtils.widgetForRoute(route)
  }
  return <LoadedScreen key={route} load={load} />
})

/** The client's frame: its pages, and over them what is said for a moment. */
export const MainApp = observer(() => (
  <>
    <NavigatorView navigator={QVNavigator} broken={(again) => <BrokenPage again={again} />} />
    <QVLoadingOverlay hasTabs={startUp.route === '/' && !QVNavigator.canPop} />
  </>
))

/** Shows the screen of a route in place of all that is open. */
export function run(route: string): void {
  startUp.route = route
  if (QVNavigator.stack.length) QVNavigator.popToRoot()
  else void pushPage('MainApp', () => <FirstPage />, { staysOnBack: isLockItself(route) })
}
