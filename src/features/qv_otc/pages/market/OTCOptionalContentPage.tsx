import { observer } from 'mobx-react-lite'
import type { Id } from 'platform/read'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { tradeOn } from '../../actions/tradeOn'
import { localized } from '../../assets/localized'
import type { QVOtcAdItem } from '../../model/QVOtcAdItem'
import { openMerchantInfoPage } from '../../openPages'
import { QVOTCAdView } from '../../widgets/QVOTCAdView'
import { FilterBar } from './FilterBar'
import type { OtcAds, OtcSide } from './OtcAds'

/** The offers of one side, coin by coin. */
export const OTCOptionalContentPage = observer(({ side }: { side: OtcSide }) => (
  <div className="flex min-h-0 flex-1 flex-col bg-dark02">
    <QVCommonTabBar
      tabs={side.tabs}
      data={side.coins.map(({ coin }) => coin)}
      label={localized('home.filter_digital_currency_title')}
      className="shrink-0"
    />
    <FilterBar />
    <CommonTabBarView tabs={side.tabs}>
      {side.coins.map((ads) => (
        <OTCOptionalTradeListPage key={ads.coin} ads={ads} />
      ))}
    </CommonTabBarView>
  </div>
))

/** Who somebody is, is shown to users alone. */
const showPerson = signedIn((userId: Id) => openMerchantInfoPage({ userId }))

const OTCOptionalTradeListPage = observer(({ ads }: { ads: OtcAds }) => {
  const { list, pair } = ads
  const { recommended } = list.more
  const trade = async (ad: QVOtcAdItem) => {
    if (!pair) return
    await tradeOn(ad, pair)
    // A price may have moved on, or less be left: the next try begins with what is true now.
    void list.renew()
  }
  return (
    <PagedListView
      list={list}
      header={
        <>
          {recommended && (
            <section>
              <h2 className="px-16 pt-12 text-12 text-gray02">{localized('new.recommended_merchant')}</h2>
              <QVOTCAdView ad={recommended} onTrade={trade} onPerson={showPerson} />
            </section>
          )}
          <Header ads={ads} />
        </>
      }
    >
      {(ad) => <QVOTCAdView key={ad.id} ad={ad} onTrade={trade} onPerson={showPerson} />}
    </PagedListView>
  )
})

const Header = observer(({ ads }: { ads: OtcAds }) => (
  <div className="flex h-44 items-center justify-between px-16 text-12 text-gray02">
    {localized('home.otc_section_header_title')}
    <span className="flex items-center gap-8">
      {localized('home.otc_section_header_show_auth')}
      <CommonSwitcher
        aria-label={localized('home.otc_section_header_show_auth')}
        value={ads.onlyCertified}
        onChange={(value) => ads.showCertified(value)}
      />
    </span>
  </div>
))
