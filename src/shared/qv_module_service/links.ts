import { readJson } from 'platform/json'
import type { ModuleInterface, QVFeatureModule } from './QVFeatureModule'
import { modules } from './registry'

// Links held as text: of banners, notices, push messages, scanned codes, web pages, mini-apps and chat partners.
// Anyone may have written them, so they reach only what its module opened to them with `fromLinks`.

export function readQuery(text: string): Record<string, unknown> {
  const query = readJson(text)
  if (typeof query !== 'object' || query === null || Array.isArray(query)) throw new TypeError(`${text} is no object`)
  return query as Record<string, unknown>
}

/** What opens the chat of all who talk about a coin. */
export const hotChat = (chatId: string) => ({ chatId, chatType: '5', chatName: '', avatar: '', currencyAmount: '' })

function opened<T extends { fromLinks?: boolean }>(found: T | undefined, name: string): T {
  if (found?.fromLinks) return found
  throw new Error(found ? `Links may not open ${name}` : `There is no ${name}`)
}

/** The named interface, if links may call it. */
export const interfaceForLinks = (module: QVFeatureModule, name: string): ModuleInterface =>
  opened(module.findInterface(name), `${module.moduleName}.${name}`)

/** Runs "module/method?{…}": the members of the query are the arguments, by name. */
export function runModuleLink(link: string): unknown {
  const [, path = '', query = '{}'] = /^([^?]*)(?:\?(.*))?$/s.exec(link) ?? []
  const [moduleName = '', method = ''] = path.split('/')
  const values = readQuery(query)
  const module = modules.get(moduleName)
  if (!module) return
  if (method === 'navigateToPage' && !Object.hasOwn(module.interfaces, method)) {
    const page = String(values.pageName ?? '')
    return opened(module.findPage(page), `${moduleName}.${page}`)(values.pageParams ?? {})
  }
  const call = interfaceForLinks(module, method)
  return call(...(call.argumentNames ?? []).map((name) => values[name]))
}
