export * from './vip/launch'
export * from './vip/markets'
export * from './vip/session'
export * from './vip/sysConfig'
