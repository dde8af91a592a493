import type { Method } from '../call'

export const getSysConfig: Method = () => ({ sysConfigs: [] })
