const key = 'host-hotfix-version'

export const getFeatureHotfixVersion = () => localStorage.getItem(key) ?? ''
export const setFeatureHotfixVersion = ({ newVersion }: { newVersion: string }) => localStorage.setItem(key, newVersion)

/** What a phone would run at its next start is only counted as taken over. */
export const copyToLibs = () => true
