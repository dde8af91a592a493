import { definePage } from 'qv_common/navigator/definePage'

export const openPreferencePage = definePage('QVKLinePreferenceMainPage', () => import('./QVKLinePreferenceMainPage'))
export const openHeightPage = definePage('QVKLinePreferenceHeightPage', () => import('./QVKLinePreferenceHeightPage'))
export const openIntervalsPage = definePage(
  'QVKLinePreferenceIntervalsSetting',
  () => import('./QVKLinePreferenceIntervalsSetting'),
)
