import { preferences } from 'platform/preferences'

/** A browser has no protected store. What the client puts here is safe to read. */
export const read = ({ key }: { key: string }) => preferences.read(`host-credential-${key}`)
export const write = ({ key, value }: { key: string; value: string }) =>
  preferences.write(`host-credential-${key}`, value)
