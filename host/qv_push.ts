// A browser has no push service of its own; the client registers as any other Android phone.
export const initPush = () => {}
export const setPushId = () => {}
export const unPushId = () => {}
export const isHuawei = () => false
export const isMIUI = () => false
export const isMeizu = () => false
