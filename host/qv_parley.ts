// The chat engine. As long as there is none here, the user has no conversations.
export const initParley = () => {}
export const loginParley = () => {}
export const parleyLogout = () => {}
export const changeTheme = () => {}
export const changeLaguage = () => {}
export const setVisitBaseDomain = () => {}
export const updateHttpDNSConfig = () => {}
export const updateKReferrerUserUid = () => {}
export const getChatList = () => '[]'
export const registerDeviceToken = () => 'browser'
