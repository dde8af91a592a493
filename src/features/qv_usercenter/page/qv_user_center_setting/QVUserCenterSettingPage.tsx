import { observer } from 'mobx-react-lite'
import { device } from 'platform/device'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ChoiceRows, ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { localized } from '../../common/localized'
import { languages, languageText } from '../../utils/languages'
import { openKlineThemePage, openLanguagePage, openThemePage } from '../openPages'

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

const themes = () => [
  { value: 'light' as const, title: localized('theme_light') },
  { value: 'dark' as const, title: localized('theme_dark') },
]

export const QVUserCenterSettingPage = observer((_: object) => {
  const { colorTrendType } = QVTransactionConfig.shareInstance
  return (
    <CommonPage title={localized('setting')}>
      <ListRow
        title={localized('language')}
        value={languageText(Localized.language)}
        onTap={() => void openLanguagePage()}
      />
      <ListRow
        title={localized('kline_theme')}
        value={localized(colorTrendType === 'redUpGreenDown' ? 'kline_red_up' : 'kline_red_down')}
        onTap={() => void openKlineThemePage()}
      />
      <ListRow
        title={localized('theme_setting')}
        value={themes().find(({ value }) => value === ThemeManager.style)?.title}
        onTap={() => void openThemePage()}
      />
      <ListRow title={localized('clear_cache')} onTap={clearCache} />
      <ListLine />
      <ListRow title={localized('about')} value={`V${device.version}`} />
    </CommonPage>
  )
})

export const QVUserCenterLanguagePage = observer((_: object) => (
  <CommonPage title={localized('language_title')}>
    <ChoiceRows
      options={languages.map((value) => ({ value, title: languageText(value) }))}
      chosen={Localized.language}
      onChoice={(language) => void Localized.changeLocale(language)}
    />
  </CommonPage>
))

export const QVUserCenterThemePage = observer((_: object) => (
  <CommonPage title={localized('theme_setting')}>
    <ChoiceRows options={themes()} chosen={ThemeManager.style} onChoice={(style) => ThemeManager.changeTheme(style)} />
  </CommonPage>
))

export const QVUserCenterKlineThemePage = observer((_: object) => {
  const config = QVTransactionConfig.shareInstance
  return (
    <CommonPage title={localized('kline_theme')}>
      <ChoiceRows
        options={[
          { value: 'greenUpRedDown' as const, title: localized('kline_red_down') },
          { value: 'redUpGreenDown' as const, title: localized('kline_red_up') },
        ]}
        chosen={config.colorTrendType}
        onChoice={(type) => config.saveColorTrendType(type)}
      />
    </CommonPage>
  )
})
