import { asTextOrEmpty, number, or, record, text, textOrEmpty, whole, wholeId } from 'platform/read'

/** An activity, in Chinese and for everyone else. */
export const ActivityItemModel = record({
  id: or(wholeId, 0),
  title: textOrEmpty,
  enTitle: textOrEmpty,
  detailPageUrl: textOrEmpty,
  enDetailPageUrl: textOrEmpty,
  inset: textOrEmpty,
  enInset: textOrEmpty,
  startTime: or(number, 0),
  endTime: or(number, 0),
  /** "true" where it is meant for the list. */
  showInMail: asTextOrEmpty,
})
export type ActivityItemModel = ReturnType<typeof ActivityItemModel>

/** An article in a list. */
export const CommunityMessageNewsItem = record({
  newsId: text,
  title: textOrEmpty,
  titlePic: textOrEmpty,
  createTime: whole,
})
export type CommunityMessageNewsItem = ReturnType<typeof CommunityMessageNewsItem>

/** An article with its text, which is HTML. */
export const CommunityMessageNewsDetail = record({
  title: textOrEmpty,
  contentSub: textOrEmpty,
  content: textOrEmpty,
  createTime: whole,
  publishDate: whole,
})
export type CommunityMessageNewsDetail = ReturnType<typeof CommunityMessageNewsDetail>

/** A few lines of news. */
export const CommunityMessageFlashItem = record({
  id: wholeId,
  createTime: whole,
  source: textOrEmpty,
  title: textOrEmpty,
  content: textOrEmpty,
})
export type CommunityMessageFlashItem = ReturnType<typeof CommunityMessageFlashItem>
