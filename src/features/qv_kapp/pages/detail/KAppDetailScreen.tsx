import { observer } from 'mobx-react-lite'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { KAppDetail } from '../../model/KAppDetail'
import { KAppExchangeMall } from '../mall/KAppExchangeMall'
import { KAppDetailHeader } from './KAppDetailHeader'
import { KAppDetailImages } from './KAppDetailImages'
import { KAppDetailVersionInfo } from './KAppDetailVersionInfo'
import { shareKapp } from './ShareKappView'

const Share = images['icon_title_share.png']

/** Parts two sections from edge to edge. */
const Separator = observer(() => <hr className="-mx-16 h-4 border-0 bg-dark04" />)

/** All about one mini-app. */
export const KAppDetailScreen = observer(({ kAppDetail }: { kAppDetail: KAppDetail }) => (
  <CommonPage
    useLargeTitle={false}
    actions={
      <AppBarButton aria-label={localized('分享')} onClick={() => shareKapp(kAppDetail)}>
        <Share className="size-24" />
      </AppBarButton>
    }
    className="wrap-anywhere gap-20 pt-8 text-14 text-gray02"
  >
    <KAppDetailHeader detail={kAppDetail} />
    <KAppExchangeMall detail={kAppDetail} />
    <Separator />
    <KAppDetailImages images={kAppDetail.images} />
    <p className="whitespace-pre-line">{kAppDetail.desc}</p>
    <Separator />
    <KAppDetailVersionInfo detail={kAppDetail} />
  </CommonPage>
))
