import { pushPage } from 'qv_common/navigator/QVNavigator'
import { hotChat, interfaceForLinks, readQuery, runModuleLink } from './links'
import { NotFound } from './NotFound'
import type { PageParams, QVFeatureModule } from './QVFeatureModule'
import { modules, registerFeatureModule } from './registry'

class ModuleServiceError extends Error {
  constructor(...description: string[]) {
    super(['QVModuleService.invoke Error.', ...description].join('\n'))
  }
}

/** Calls what links may call, of a module that may not be there. */
function invokeFromLink(moduleName: string, interfaceName: string, ...args: unknown[]): void {
  const module = modules.get(moduleName)
  if (module) interfaceForLinks(module, interfaceName)(...args)
}

/** Through it features reach one another, by name. A module that is not there answers nothing. */
export const QVModuleService = {
  registerFeatureModule,

  /**
   * What a module offers. Only its type is imported, and by that the calls are checked:
   *   import type { QVTransaction } from 'qv_transaction/QVTransaction'
   *   await QVModuleService.use<QVTransaction>('qv_transaction')?.requestTickerData(area)
   */
  use: <Module extends QVFeatureModule>(moduleName: Module['moduleName']): Module['interfaces'] | undefined =>
    modules.get(moduleName)?.interfaces,

  /**
   * The pages that it opens for others, with their parameters and what they end with:
   *   void QVModuleService.pages<QVFinance>('qv_finance')?.topUpPage({ currencyName })
   */
  pages: <Module extends QVFeatureModule>(moduleName: Module['moduleName']): Module['pages'] | undefined =>
    modules.get(moduleName)?.pages,

  /** Calls what a link or a route names, or what its module does not offer yet. */
  // biome-ignore lint/suspicious/noExplicitAny: what comes back is known only to who asks
  invoke(moduleName: string, interfaceName: string, ...args: unknown[]): any {
    const module = modules.get(moduleName)
    if (!module) return
    const found = module.findInterface(interfaceName)
    if (!found) throw new ModuleServiceError(`没有找到对应方法:${moduleName}.${interfaceName}`)
    try {
      return found(...args)
    } catch (error) {
      throw new ModuleServiceError('方法调用失败, 请检查参数格式是否正确', String(error))
    }
  },

  pushPage(moduleName: string, pageName: string, params: PageParams = {}): Promise<unknown> | undefined {
    const module = modules.get(moduleName)
    if (!module) return
    const result = module.navigateToPage(pageName, params)
    if (!result) void pushPage('NotFound', () => <NotFound name={`${moduleName}.${pageName}`} isPage />)
    return result
  },

  /** Opens a link held as text. What a module did not open to links stays shut, and only the console says so. */
  invokeByUrl(url: string): void {
    const link = url.trim()
    const [, form] = /^(flutter:\/\/|https?:\/\/|native:\/\/hotchat)/.exec(link) ?? []
    if (!form) throw new Error(link)
    if (form === 'flutter://') {
      new Promise((resolve) => resolve(runModuleLink(link.slice(form.length)))).catch((error) =>
        console.warn(`A link opened nothing. ${error}`),
      )
    } else if (form.startsWith('http')) {
      invokeFromLink('qv_common', 'gotoWebView', link)
    } else {
      const { gid } = readQuery(link.slice(link.indexOf('?') + 1))
      invokeFromLink('qv_parley', 'enterChatWithType', hotChat(String(gid ?? '')))
    }
  },

  addObserverHandle(eventName: string, handler: (data: unknown) => void, moduleName: string): void {
    modules.get(moduleName)?.addObserverHandle(eventName, handler)
  },

  removeObserverHandle(eventName: string, handler: (data: unknown) => void, moduleName: string): void {
    modules.get(moduleName)?.removeObserverHandle(eventName, handler)
  },

  dispatchObserverEvent(data: unknown, eventName: string, moduleName: string): void {
    modules.get(moduleName)?.dispatchObserverEvent(data, eventName)
  },
}
