import { Localized } from 'qv_localizable/Localized'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVNoticeItem } from '../../model/QVNoticeItem'

const otc = { title: '法币交易助手', icon: images['icon_notice_otc.png'] } as const
const finance = { title: '财务提醒', icon: images['icon_notice_finance.png'] } as const
const safe = { title: '安全卫士', icon: images['icon_notice_safe.png'] } as const
const system = { title: '系统通知', icon: images['icon_notice_system.png'] } as const

const kinds = new Map<number, { title: Parameters<typeof localized>[0]; icon: typeof system.icon }>([
  [1001, { title: '投票上币', icon: images['icon_notice_ticker.png'] }],
  [1002, otc],
  [1003, finance],
  [1004, { title: '杠杆助手', icon: images['icon_notice_margin_assistant.png'] }],
  [1005, { title: '超级返利', icon: images['icon_notice_agent.png'] }],
  [1006, { title: '实名认证', icon: images['icon_notice_auth.png'] }],
  [1008, safe],
  [1009, safe],
  [1010, safe],
  [1011, finance],
  [1012, otc],
  [1013, otc],
  [1014, { title: '交易助手', icon: images['icon_notice_trade_assistant.png'] }],
])

const kindOf = ({ type }: QVNoticeItem) => kinds.get(type) ?? system

export const getTitleFromType = (notice: QVNoticeItem): string => localized(kindOf(notice).title)
export const iconOf = (notice: QVNoticeItem) => kindOf(notice).icon

export const isChinese = (): boolean => Localized.language === 'zh'
