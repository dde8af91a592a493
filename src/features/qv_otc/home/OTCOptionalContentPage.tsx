import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../common/localized'
import { QVOTCAdView } from '../component/QVOTCAdView'
import { openMerchantInfoPage } from '../openPages'
import { tradeOn } from '../utils/tradeOn'
import { FilterBar } from './FilterBar'
import type { OtcAds, OtcSide } from './OtcAds'

/** The offers of one side, coin by coin. */
export const OTCOptionalContentPage = observer(({ side }: { side: OtcSide }) => (
  <>
    <QVCommonTabBar tabs={side.tabs} data={side.coins.map(({ coin }) => coin)} className="shrink-0" />
    <FilterBar />
    <CommonTabBarView tabs={side.tabs}>
      {side.coins.map((ads) => (
        <OTCOptionalTradeListPage key={ads.coin} ads={ads} />
      ))}
    </CommonTabBarView>
  </>
))

/** Who somebody is, is shown to users alone. */
const showPerson = (userId: number) =>
  QVUserInfoManager.sharedInstance.isLogin
    ? openMerchantInfoPage({ userId })
    : QVModuleService.pushPage('qv_login', 'LoginPage')

const OTCOptionalTradeListPage = observer(({ ads }: { ads: OtcAds }) => {
  const { list, pair } = ads
  const trade = (ad: Parameters<typeof tradeOn>[0]) => pair && tradeOn(ad, pair, { registerDays: list.registerDays })
  return (
    <PagedListView
      list={list}
      header={
        <>
          {list.recommended && (
            <QVOTCAdView ad={list.recommended} onTrade={trade} onPerson={showPerson} isRecommended />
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
        onChange={(value) => {
          ads.onlyCertified = value
        }}
      />
    </span>
  </div>
))
