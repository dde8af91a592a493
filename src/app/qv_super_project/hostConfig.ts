import { files, supportDirectory } from 'platform/files'
import { nonEmpty, or, record } from 'platform/read'
import { loadSettings, settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { DNSIpTool } from 'qv_common/network/DNSIpTool'
import { General } from 'qv_common/network/General'

const told = or(nonEmpty, undefined)
const AppConfig = record({ domain: told, spotIp: told, futuresIp: told, diffIp: told, cssIp: told })
const path = `${supportDirectory}/app_config.txt`

/**
 * Learns where the exchange is: at the very first start from what is built in, then from a public file. False while that
 * can't be had.
 */
export async function dnsInit(): Promise<boolean> {
  await loadSettings()
  if (defaultQVCacheManager.getForeverData('isFirstLoadDNS', '1') === '1') {
    DNSIpTool.defaultDns()
    defaultQVCacheManager.saveForeverData('isFirstLoadDNS', '0')
  }
  if (!(await General.doDownload(settings.appConfig, path, { showError: false, showLoading: false }))) return false
  try {
    const file = await files.open(path)
    DNSIpTool.defaultDns(AppConfig(JSON.parse((await file?.text()) ?? '')))
  } catch (error) {
    console.warn(`app_config=========${error}`)
  }
  return true
}
