import type { QVHome } from 'qv_home/QVHome'
import { QVModuleService } from 'qv_module_service/QVModuleService'

/** The home tab. */
export const renderHomePage = async () => QVModuleService.use<QVHome>('qv_home')?.renderHomePage()
