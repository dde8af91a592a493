import { preferences } from 'platform/preferences'

const key = 'host-hotfix-version'

export const getFeatureHotfixVersion = () => preferences.read(key)
export const setFeatureHotfixVersion = ({ newVersion }: { newVersion: string }) => preferences.write(key, newVersion)

/** What a phone would run at its next start is only counted as taken over. */
export const copyToLibs = () => true
