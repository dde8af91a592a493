import { observer } from 'mobx-react-lite'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { findServicePage } from 'qv_common/utils/servicePages'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { images as trade } from 'qv_trade_base/assets/images'
import { PosterBanner } from 'qv_trade_base/widgets/PosterBanner'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

const [Background, Picture] = [trade['share_trans_bg.png'], images['page_share_app.png']]

const Poster = observer(() => (
  <article className="relative mx-auto h-448 w-300 overflow-hidden rounded-8 text-label">
    <Background className="absolute inset-0 size-full" />
    <div className="relative px-28 pt-36">
      <h2 className="text-balance font-bold text-26 leading-[1.2]">{localized('share_app_title')}</h2>
      <p className="mt-8 text-pretty text-14">{localized('share_app_note')}</p>
    </div>
    <Picture className="absolute inset-x-0 bottom-80 mx-auto h-210" />
    <PosterBanner className="absolute inset-x-0 bottom-0 h-100" />
  </article>
))

/** Invites others to the client: a poster with the way to it, to be passed on. */
export async function showShareApp(): Promise<void> {
  const isHere = stillHere()
  if ((await findServicePage('appDownloadUrl')) && isHere()) CommonShareDialog.show(<Poster />)
}
