import type { Call, Method } from '../../call'
import { activities, announcements } from '../../seed/news'
import { address } from '../../shared/addresses'
import { inboxOf } from '../../shared/inbox'
import { noticeOf } from '../../shared/notices'
import { day } from '../../world/Clock'

/** Build 1 is the newest client. One from before version 1.0 may not be used any longer. */
export const updateAppVersion: Method = ({ isChinese, values: { target } }) => {
  const news = isChinese
    ? ['图表加载更快', '现货与合约新增委托类型', '修复钱包的若干问题']
    : ['Faster charts', 'New order types for spot and futures', 'Repairs in the wallet']
  return {
    version: '1.0.0',
    build: 1,
    remind: 1,
    force: Number.parseFloat(target ?? '') < 1 ? '1' : '0',
    description: news.map((line, index) => `${index + 1}. ${line}`).join('\n'),
    url: address('www', '/download'),
  }
}

const poster = `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 400">
<linearGradient id="a" x2="1" y2="1"><stop stop-color="#3b1c6b"/><stop offset="1" stop-color="#e5304c"/></linearGradient>
<path fill="url(#a)" d="M0 0h300v400H0z"/><g fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round">
<circle cx="150" cy="170" r="64"/><path d="m122 168 22 26 40-50"/></g>
<path stroke="#fff" stroke-width="14" stroke-linecap="round" d="M70 290h160M105 324h90" opacity=".8"/></svg>`)}`

/**
 * Announcements ("2001"), activities ("3001"), of which the one that is on comes as a picture at the start, or what the
 * user was told personally ("1001"). With `modeType` "1" they are newer than a time, else older.
 */
export const getNotifyNew: Method = (call) => {
  const { world, guest, values } = call
  const { time = '', pageSize = '20', modeType } = values
  const type = call.need('type', '1001', '2001', '3001')
  // Seconds or milliseconds.
  const limit = Number(time) * (time.length > 10 ? 1 : 1000)
  const isMeant = (at: number) => !time || (modeType === '1' ? at > limit : at < limit)
  const lists: Record<string, () => object[]> = {
    1001: () =>
      wholeMoments(
        inboxOf(world, call.user).filter(({ createTime }) => isMeant(createTime)),
        Number(pageSize),
      ),
    2001: () =>
      announcements
        .filter(({ ago }) => isMeant(world.begin - ago))
        .slice(0, Number(pageSize) || undefined)
        .map((one) => noticeOf(call, one))
        .map((publicNotice) => (guest ? { publicNotice } : publicNotice)),
    3001: () =>
      [...popup(call), ...listed(call)].map((activityCenter) => (guest ? { activityCenter } : activityCenter)),
  }
  const notifyList = lists[type]?.() ?? []
  return { notifyMap: { pageIndex: 1, pageSize: 0, totalAmount: notifyList.length, notifyList } }
}

/** The first so many, and what is as old as the last of them: the next page begins with something older. */
function wholeMoments<T extends { createTime: number }>(list: T[], length: number): T[] {
  const last = list[length - 1]
  return last ? list.filter(({ createTime }) => createTime >= last.createTime) : list
}

/** The activity that clients show at their start, if there is one. */
function popup({ world, values: { appVersion } }: Call): object[] {
  const { activity, now } = world
  const isMeant = !activity?.version || activity.version === appVersion
  if (!activity || !isMeant) return []
  return [
    {
      id: activity.id,
      showInPopup: true,
      popupPic: poster,
      showTime: now() - 1000,
      offTime: now() + day,
      hasDetailPage: activity.page !== undefined,
      detailPageUrl: activity.page ?? '',
    },
  ]
}

/** Those that the news centre lists. */
const listed = ({ world }: Call): object[] =>
  activities.map(({ id, from, to, title, picture, path }) => ({
    id,
    showInMail: true,
    title: title.zh,
    enTitle: title.en,
    startTime: world.begin + from * day,
    endTime: world.begin + to * day,
    inset: picture,
    enInset: picture,
    detailPageUrl: address('www', path),
    enDetailPageUrl: address('www', path),
  }))
