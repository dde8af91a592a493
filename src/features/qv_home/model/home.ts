import { at, listOf, number, or, record, text, textOrEmpty, wholeId } from 'platform/read'

/** A card on top of the home page. */
export const BannerItem = record({
  title: textOrEmpty,
  srcUrl: textOrEmpty,
  whiteModeSrcUrl: textOrEmpty,
  jumpUrl: textOrEmpty,
})
export type BannerItem = ReturnType<typeof BannerItem>

/** An announcement to everyone, in Chinese and in English. */
export const NoticeItem = record({
  id: or(wholeId, 0),
  title: textOrEmpty,
  englishTitle: textOrEmpty,
  content: textOrEmpty,
  englishContent: textOrEmpty,
  /** Absent times are 0. */
  createTime: or(number, 0),
  publishTime: or(number, 0),
  updateTime: or(number, 0),
  jumpUrl: textOrEmpty,
})
export type NoticeItem = ReturnType<typeof NoticeItem>

/** An entry of the launcher. */
export const FuncItem = record({ icon: textOrEmpty, name: or(text, undefined), jumpUrl: textOrEmpty })
export type FuncItem = ReturnType<typeof FuncItem>

/** A card of an activity. */
export const ActivityItem = record({
  icon: textOrEmpty,
  theme: textOrEmpty,
  desc: textOrEmpty,
  jumpUrl: or(text, undefined),
})
export type ActivityItem = ReturnType<typeof ActivityItem>

/** A kind of functions with its title. */
export const FuncKind = record({ type: textOrEmpty, funcList: or(listOf(FuncItem), undefined) })
export type FuncKind = ReturnType<typeof FuncKind>

/** What the exchange leaves out stays as it is. */
export const Launcher = record({
  defaultFuncList: or(listOf(FuncItem), undefined),
  typeFuncList: or(listOf(FuncKind), undefined),
  firstActivityList: at('activityList.0', or(listOf(ActivityItem), undefined)),
  secActivityList: at('activityList.1', or(listOf(ActivityItem), undefined)),
})
export type Launcher = ReturnType<typeof Launcher>
