import { definePage } from 'qv_common/navigator/definePage'
import type { PageParams } from 'qv_module_service/QVFeatureModule'
import { readNotice } from './model/readNotice'

export const openNoticePage = definePage('QVNoticePage', () => import('./pages/inbox/QVNoticePage'))
export const openNoticeDetailPage = definePage('QVNoticeDetailPage', () => import('./pages/inbox/QVNoticeDetailPage'))

export const openSentNotice = async (params: PageParams) =>
  openNoticeDetailPage({ notice: readNotice(params), isSent: true })
