import { settings } from 'platform/settings'
import type { MarketAndPriceModel } from '../../calls/fiat'

/** Where each partner's site has its terms. */
const termsPaths: Record<string, string> = {
  banxa: '/terms-of-use-agreement/',
  simplex: '/terms-of-use',
  advcash: '/en/agreement/',
  itez: '/terms',
}

/** What the user has to know of a partner: as the exchange says it, or else from the settings. */
export function termsOf({ payName, agreementUrl, chanelEmail }: MarketAndPriceModel): { url: string; contact: string } {
  const name = payName.toLowerCase()
  const [, site = '', contact = ''] =
    settings.cardPartners
      .split(';')
      .map((partner) => partner.trim().split(' '))
      .find(([known]) => known === name) ?? []
  return { url: agreementUrl || (site && site + (termsPaths[name] ?? '')), contact: chanelEmail || contact }
}
