import { deviceInfo } from 'platform/device'
import { send } from 'platform/http'
import { readJson } from 'platform/json'
import { PageState } from 'platform/PageState'
import { loadSettings, settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVCommon } from 'qv_common/QVCommon'
import { localized } from '../../assets/localized'

const written = (value: unknown): string => (value === undefined || value === null ? '' : String(value))

/** An answer in the form that support reads: {name: value, list: [1, 2]}. */
const asWords = (value: unknown): string => {
  if (Array.isArray(value)) return `[${value.map(asWords).join(', ')}]`
  if (typeof value !== 'object' || value === null) return String(value)
  return `{${Object.entries(value)
    .map(([name, one]) => `${name}: ${asWords(one)}`)
    .join(', ')}}`
}

const untested = {
  originParams: 'originParams',
  area: 'area',
  details: 'details',
  yourArea: '--',
  lineArea: '----',
  /** Milliseconds until the line check, and the exchange, have answered. */
  dnsTime: '',
  cdnTime: '',
}

/** Measures the user's line to the exchange. */
export class NetworkConfigPageState extends PageState {
  shown = untested

  private show(part: Partial<typeof untested>): void {
    if (this.mounted) this.shown = { ...this.shown, ...part }
  }

  readonly test = async (): Promise<void> => {
    this.shown = untested
    await Promise.all([this.checkDomain(), this.checkArea()])
  }

  private async checkDomain(): Promise<void> {
    const kept = defaultQVCacheManager.getForeverData('KEY_DNS_IP', '')
    if (!kept) return this.show({ details: localized('连接失败') })
    const answer = readJson(kept) as Record<string, unknown>
    this.show({ details: asWords(answer) })
    void this.findOriginParams(written(answer.MainZoneId))
    const start = Date.now()
    await send({ url: `https://vip.${written(answer.Domain)}/` }).catch(() => {})
    this.show({ cdnTime: String(Date.now() - start) })
  }

  private async findOriginParams(zone: string): Promise<void> {
    const [id, { name }] = await Promise.all([QVCommon.getDeviceId().catch(() => ''), deviceInfo()])
    const user = QVUserInfoManager.sharedInstance.userId ?? ''
    this.show({ originParams: `${settings.lineCheck}get?p=16&v=0&u=${user}&c=${name}&d=${id}&mz=${zone}` })
  }

  private async checkArea(): Promise<void> {
    const start = Date.now()
    try {
      await loadSettings()
      const reply = await send({ url: `${settings.lineCheck}checks?p=16&u=12323&mz=616&clear=true` })
      if (reply.status !== 200) throw new Error(`Status ${reply.status}`)
      const answer = readJson(await reply.text()) as Record<string, unknown>
      const { area, lineArea } = answer
      this.show({
        dnsTime: String(Date.now() - start),
        yourArea: written(area),
        lineArea: written(lineArea),
        area: asWords(answer),
      })
    } catch (error) {
      console.warn(`The line check did not answer. ${error}`)
      this.show({ area: localized('连接失败') })
    }
  }
}
