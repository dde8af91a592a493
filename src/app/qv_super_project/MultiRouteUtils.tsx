import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { ReactNode } from 'react'
import { HomeTabbarScaffold } from './home/HomeTabbarScaffold'

const host = channel('com.qv.global/perferences')

type Params = Record<string, unknown>

/** A module's screen, which it may have to load first. */
const screenOf =
  (moduleName: string, interfaceName: string) =>
  (...args: unknown[]): Promise<ReactNode> =>
    QVModuleService.invoke(moduleName, interfaceName, ...args)

/** The screens that a further window can start with, by their route names. */
const screens: Record<string, (params: Params) => ReactNode | Promise<ReactNode>> = {
  RedPacketSend: screenOf('qv_red_packet', 'showRedPacketSend'),
  RedPacketDetail: screenOf('qv_red_packet', 'showRedPacketDetail'),
  CouponRedPacketSend: screenOf('qv_red_packet', 'showCouponRedPacketSend'),
  CommunityNewsDetail: ({ item }) => screenOf('qv_community', 'CommunityNewsDetail')(item),
  NetworkConfig: () => screenOf('qv_parley', 'NetworkConfig')(),
  ShowWebView: async ({ url }) => {
    if (typeof url !== 'string') return
    const { CommonWebView } = await import('qv_common/widgets/CommonWebView')
    return <CommonWebView url={url} />
  },
  showQVUserCenterSafeCenterPage: () => screenOf('qv_usercenter', 'showQVUserCenterSafeCenterPage')(),
  showBiometricsUnlock: screenOf('qv_usercenter', 'showBiometricsUnlock'),
}

/** Reads `name[/more][?{"pageParams":{…}}]`. */
export function readRoute(route: string): { name: string; params: Params } {
  const [, page = '', query] = /^([^?]*)(?:\?(.*))?$/s.exec(route) ?? []
  const [name = ''] = page.split('/')
  return { name, params: query === undefined ? {} : (JSON.parse(query).pageParams ?? {}) }
}

export const MultiRouteUtils = {
  /** The first screen of a window; an empty one for a route that no screen has. */
  async widgetForRoute(route: string): Promise<ReactNode> {
    if (route === '/') return home()
    const { name, params } = readRoute(route)
    const screen = Object.hasOwn(screens, name) ? await screens[name]?.(params) : undefined
    return screen ?? <div className="h-full bg-dark02" />
  },

  /** Asks the native host for a further screen, which starts on that route. `params` is a JSON text or empty. */
  newFeatureActivity(route: string, params: string): void {
    host.tell('showFeatureActivity', { route, params })
  },
}

async function home(): Promise<ReactNode> {
  if (device.isIOS) {
    const { LaunchPageView } = await import('./LaunchPageView')
    return <LaunchPageView />
  }
  return <HomeTabbarScaffold />
}
