import { observer } from 'mobx-react-lite'
import { device } from 'platform/device'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { languageText } from '../../model/languages'
import {
  openAboutPage,
  openKlineThemePage,
  openLanguagePage,
  openNotificationPage,
  openThemePage,
} from '../../openPages'

/** Removes what the exchange sent and what it can send again. */
async function clearCache(): Promise<void> {
  const sure = await QVCommonHintDialog.show<boolean>({
    title: localized('清理缓存'),
    content: localized('确认清理缓存吗？'),
    isRowAction: true,
    actionList: [
      QVCommonHintAction.cancel(),
      QVCommonHintAction.sure(localized('确认'), { onTap: (close) => close(true) }),
    ],
  })
  if (!sure) return
  defaultQVCacheManager.clearData()
  void InitConfigInterface.requestSysConfig()
  CommonToast.show(localized('清理成功'), { toastType: 'success' })
}

export const QVUserCenterSettingPage = observer((_: object) => {
  const Trend =
    images[
      QVTransactionConfig.shareInstance.colorTrendType === 'redUpGreenDown' ? 'icon_red_up.png' : 'icon_red_down.png'
    ]
  return (
    <CommonPage title={localized('setting')}>
      <ListRow title={localized('push_notifications')} onTap={() => void openNotificationPage()} />
      <ListLine />
      <ListRow
        title={localized('language')}
        value={languageText(Localized.language)}
        onTap={() => void openLanguagePage()}
      />
      <ListRow
        title={localized('kline_theme')}
        value={<Trend className="size-24" />}
        onTap={() => void openKlineThemePage()}
      />
      <ListRow
        title={localized('theme_setting')}
        value={localized(ThemeManager.style === 'light' ? 'theme_light' : 'theme_dark')}
        onTap={() => void openThemePage()}
      />
      <ListRow title={localized('clear_cache')} onTap={clearCache} />
      <ListLine />
      <ListRow title={localized('about')} value={`V${device.version}`} onTap={() => void openAboutPage()} />
    </CommonPage>
  )
})
