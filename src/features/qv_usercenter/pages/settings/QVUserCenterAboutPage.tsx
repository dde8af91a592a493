import { observer } from 'mobx-react-lite'
import { device, openOutside } from 'platform/device'
import { settings } from 'platform/settings'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

const Logo = images['icon_about_logo.png']

/** The client's version, and where the exchange can be followed. */
export const QVUserCenterAboutPage = observer((_: object) => (
  <CommonPage title={localized('about')} centerTitle useLargeTitle={false}>
    <Logo className="mx-auto mt-30 size-100" />
    <p className="mt-30 mb-12 text-center text-16 text-white02">QV</p>
    <ListRow
      icon={images['icon_twitter.png']}
      title={localized('twitter_title')}
      onTap={() => openOutside(settings.twitterPage)}
    />
    <ListRow
      icon={images['icon_telegram.png']}
      title={localized('telegram_title')}
      onTap={() => openOutside(settings.telegramPage)}
    />
    <ListRow icon={images['icon_checkupdate.png']} title={localized('check_update')} value={device.version} />
  </CommonPage>
))
