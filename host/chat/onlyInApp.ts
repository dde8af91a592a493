import { choose } from '../dialog'
import { hasChats } from '../qv_settings'
import { texts } from './texts'

/** Says so in place of a window for chats or their packets, where nobody plays them. */
export async function isOnlyInApp(): Promise<boolean> {
  if (!hasChats) await choose(texts().onlyInApp, ['OK'])
  return !hasChats
}
