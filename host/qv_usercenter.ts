// The screen that films a user for the verification is a phone's. A browser has none, so its looks don't matter here.
export const setNativeAuthColor = () => {}
export const setLanguage = () => {}
/** No browser tells it. */
export const getMacAddress = () => ''
