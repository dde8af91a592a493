import type { QVFeatureModule } from './QVFeatureModule'

/** The module objects of this start, by their names. They stay apart from the service so that no circle of imports forms. */
export const modules = new Map<string, QVFeatureModule>()

/** The first object of a name stays. */
export function registerFeatureModule(moduleName: string, module: QVFeatureModule): void {
  if (!modules.has(moduleName)) modules.set(moduleName, module)
}
