import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { languages, languageText } from '../../model/languages'

// Each choice holds at once, in every window of the client.

export const QVUserCenterLanguagePage = observer((_: object) => (
  <CommonPage title={localized('language_title')}>
    <ChoiceRows
      options={languages.map((value) => ({ value, title: languageText(value) }))}
      chosen={Localized.language}
      onChoice={(language) => Localized.changeLocale(language)}
    />
  </CommonPage>
))

export const QVUserCenterThemePage = observer((_: object) => (
  <CommonPage title={localized('theme_setting')}>
    <ChoiceRows
      options={[
        { value: 'light' as const, title: localized('theme_light') },
        { value: 'dark' as const, title: localized('theme_dark') },
      ]}
      chosen={ThemeManager.style}
      onChoice={(style) => ThemeManager.changeTheme(style)}
    />
  </CommonPage>
))

export const QVUserCenterKlineThemePage = observer((_: object) => {
  const config = QVTransactionConfig.shareInstance
  return (
    <CommonPage title={localized('kline_theme')}>
      <ChoiceRows
        options={[
          { value: 'greenUpRedDown' as const, title: localized('kline_red_down'), icon: images['icon_red_down.png'] },
          { value: 'redUpGreenDown' as const, title: localized('kline_red_up'), icon: images['icon_red_up.png'] },
        ]}
        chosen={config.colorTrendType}
        onChoice={(type) => config.saveColorTrendType(type)}
      />
    </CommonPage>
  )
})
