import { observer } from 'mobx-react-lite'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import type { PageParams, QVFeatureModule } from './QVFeatureModule'

const modules = new Map<string, QVFeatureModule>()

class ModuleServiceError extends Error {
  constructor(...description: string[]) {
    super(['QVModuleService.invoke Error.', ...description].join('\n'))
  }
}

/** Through it features reach one another, by name. A module that is not there answers nothing. */
export const QVModuleService = {
  registerFeatureModule(moduleName: string, module: QVFeatureModule): void {
    if (!modules.has(moduleName)) modules.set(moduleName, module)
  },

  // biome-ignore lint/suspicious/noExplicitAny: what comes back is known only to who asks
  invoke(moduleName: string, interfaceName: string, ...args: unknown[]): any {
    const module = modules.get(moduleName)
    if (!module) return
    const found = Object.hasOwn(module.interfaces, interfaceName) ? module.interfaces[interfaceName] : undefined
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
    if (!result) void pushPage('NotFound', () => <NotFound name={`${moduleName}.${pageName}`} />)
    return result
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

export const NotFound = observer(({ name }: { name: string }) => (
  <main className="grid h-full place-items-center bg-dark01 p-16 text-14 text-gray02">{name} NOT FOUND</main>
))
