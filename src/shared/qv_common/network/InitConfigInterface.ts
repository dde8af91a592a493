import { untilLoaded } from 'platform/network'
import { asText, listOf, or, type Read, record } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { sameUser } from '../model/currentUser'
import { FiatCurrencyExchangeRatesRes, QVExchangeRateManager } from '../utils/QVExchangeRateManager'
import { General } from './General'

const written: Read<string> = (value) => String(value ?? '')

/** A switch or an address that the exchange sets for all clients. */
const QVSysConfigData = record({ key: written, value: written, des: written })

let configuration: Promise<void> | undefined

/** What the client asks for itself, not for a screen. Nothing is shown; on a failure the last values stay. */
export const InitConfigInterface = {
  async getFiatCurrencyExchangeRates(): Promise<void> {
    const rates = await General.ask('coin', 'getFiatCurrencyExchangeRates', {}, FiatCurrencyExchangeRatesRes)
    if (rates) QVExchangeRateManager.keep(rates)
  },

  /** Tells whether it has come. */
  async requestSysConfig(): Promise<boolean> {
    const reply = await General.ask('vip', 'getSysConfig', {}, record({ sysConfigs: listOf(QVSysConfigData) }))
    for (const { key, value } of reply?.sysConfigs ?? []) if (key) defaultQVCacheManager.saveData(key, value)
    return !!reply
  },

  /** Ends when it has come once since the start. */
  untilConfigured: (): Promise<void> => (configuration ??= untilLoaded(InitConfigInterface.requestSysConfig)),

  /** Tells the chat who has invited the user. */
  async getRecommendation(): Promise<void> {
    const isTheirs = sameUser()
    const reply = await General.ask('vip', 'getRecommendation', {}, record({ userId: or(asText, undefined) }))
    if (!isTheirs()) return
    QVModuleService.use<QVParley>('qv_parley')?.updateKReferrerUserUid(reply ? reply.userId : '')
  },

  /** The lines to the exchange are checked at every start, with its public file; here is nothing to ask. */
  requestDnsIp: (): void => console.info('The next start checks the lines to the exchange'),
}
