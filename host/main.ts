import { createHost, type Methods } from './host'
import { closeWindow, setLocked } from './lock'
// Other channels use these.
import * as qv_device from './qv_device'
import * as qv_files from './qv_files'
import * as qv_settings from './qv_settings'

/** Answers in place of the native host app where the client runs in a plain browser. A channel is a file. */
const channels: Record<string, () => Promise<object>> = {
  'af-api': () => import('./statistics'),
  'com.mirn.parley': () => import('./chat/parleySdk'),
  'com.qv.global/perferences': () => import('./perferences'),
  'com.qv.global/statistics': () => import('./statistics'),
  NativeNavigator: async () => ({ didPush() {}, didPop() {}, setLocked, closeWindow }),
  qv_biometrics: () => import('./qv_biometrics'),
  qv_common: () => import('./qv_common'),
  qv_credentials: () => import('./qv_credentials'),
  qv_device: async () => qv_device,
  qv_files: async () => qv_files,
  qv_google: () => import('./qv_google'),
  qv_hotfix: () => import('./qv_hotfix'),
  qv_network: async () => ({ getProxyAddress: () => '' }),
  qv_parley: () => import('./qv_parley'),
  qv_push: () => import('./qv_push'),
  qv_settings: async () => qv_settings,
  qv_share: () => import('./qv_share'),
  qv_usercenter: () => import('./qv_usercenter'),
  qv_verify_code: () => import('./qv_verify_code'),
}

/** More methods of a channel, which load when one of them is called. */
const onDemand: typeof channels = {
  qv_parley: () => import('./chat/onDemand'),
}

export const host = createHost(async (channel, method, args) => {
  for (const load of [channels[channel], onDemand[channel]]) {
    const methods = ((await load?.()) ?? {}) as Methods
    if (Object.hasOwn(methods, method)) return methods[method]?.(args)
  }
  if (method !== 'listen' && method !== 'cancel') console.warn(`The host has no method ${channel} ${method}`)
})
