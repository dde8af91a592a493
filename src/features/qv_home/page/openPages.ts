import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

export const openFuncListPage = definePage('QVFuncListPage', () => import('./QVFuncListPage'))
export const openNewsPage = definePage('QVNewsPage', () => import('./news/QVNewsPage'))
export const openNewsDetailPage = definePage('QVNewsDetailPage', () => import('./news/QVNewsDetailPage'))
export const openNoticeDetailPage = definePage('QVNoticeDetailPage', () => import('./news/QVNoticeDetailPage'))
export const openRebatePage = definePage('QVRebatePage', () => import('./rebate/QVRebatePage'))
