import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { CacheTimeEvent, commonEventBus, WSSwitchState } from '../utils/EventBus'

const domainEntries = [
  ...['vip', 'trans', 'ticker', 'als', 'news', 'newgrid', 'upush', 'strategy', 'www', 'web', 's', 'zfile', 'img1'],
  ...['gw', 'dist', 'futures'],
]

/** Where the exchange is. What is missing takes the host's value. */
export interface HostConfig {
  domain?: string
  spotIp?: string
  futuresIp?: string
  diffIp?: string
  cssIp?: string
}

export interface LineAnswer {
  Status: number
  VersionId?: number
  /** Seconds until the lines are checked again. */
  CacheTime?: number
  MainZoneId?: number
  IsTestNet: boolean
  Domain?: string
  DNS?: { Name: string; Value: string }[]
}

export const DNSIpTool = {
  defaultDns({ domain = settings.domain, futuresIp = settings.futuresIp, ...others }: HostConfig = {}): void {
    const { spotIp = settings.futuresIp, diffIp = settings.diffIp, cssIp = settings.cssIp } = others
    const ports = {
      socket_spot: `${spotIp}:8004`,
      csshttps: `${cssIp}:443`,
      cssudp: `${cssIp}:9905`,
      cssvoice: `${cssIp}:10000`,
      diff: `${diffIp}:60001`,
      socket_futures_public: `${futuresIp}:8009`,
      socket_futures_private: `${futuresIp}:8010`,
    }
    DNSIpTool.analysis({
      Status: 200,
      VersionId: 0,
      CacheTime: 0,
      MainZoneId: 0,
      IsTestNet: false,
      Domain: domain,
      DNS: [
        ...domainEntries.map((Name) => ({ Name, Value: domain })),
        ...Object.entries(ports).map(([Name, Value]) => ({ Name, Value })),
      ],
    })
  },

  /** Takes over a line answer, and tells who depends on it. */
  analysis(answer: LineAnswer): void {
    const save = (key: string, value: unknown) => {
      if (value !== undefined) defaultQVCacheManager.saveForeverData(key, value)
    }
    const { VersionId, CacheTime, MainZoneId, Domain, DNS } = answer
    save('KEY_DNS_IP', JSON.stringify(answer))
    save('VersionId', VersionId)
    save('MainZoneId', MainZoneId)
    save('APP_DOMAIN_NAME', Domain)
    if (CacheTime) {
      save('CacheTime', CacheTime)
      commonEventBus.fire(new CacheTimeEvent())
    }
    for (const { Name, Value } of DNS ?? []) save(Name, Value)
    const spot = DNS?.find(({ Name }) => Name === 'socket_spot')
    if (spot) {
      save('APP_SOCKET_DEFAULT_NAME', spot.Value)
      save('KEY_USER_SCOKET_IS_OPEN', '1')
      commonEventBus.fire(new WSSwitchState())
    }
    if (DNS) QVModuleService.use<QVParley>('qv_parley')?.updateHttpDNSConfig()
  },
}
