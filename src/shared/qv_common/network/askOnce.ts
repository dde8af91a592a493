import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from './General'

/** For what stays as it is once published: after the first answer that can be read it is not asked for again. */
export async function askOnce<T>(key: string, ...request: Parameters<typeof General.ask<T>>): Promise<T | undefined> {
  const [, , , read] = request
  const kept = defaultQVCacheManager.read(key, read)
  if (kept) return kept
  const reply = await General.ask(...request)
  if (reply) defaultQVCacheManager.saveData(key, JSON.stringify(reply))
  return reply
}
