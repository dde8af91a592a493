import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

export const openFuncListPage = definePage('QVFuncListPage', () => import('./pages/home/QVFuncListPage'))
export const openNewsPage = definePage('QVNewsPage', () => import('./pages/news/QVNewsPage'))
export const openNewsDetailPage = definePage('QVNewsDetailPage', () => import('./pages/news/QVNewsDetailPage'))
export const openNoticeDetailPage = definePage('QVNoticeDetailPage', () => import('./pages/news/QVNoticeDetailPage'))
export const openRebatePage = definePage('QVRebatePage', () => import('./pages/rebate/QVRebatePage'))
