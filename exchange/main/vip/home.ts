import type { Method } from '../../call'
import { banners, cards, type Entry, functions, languageOfCode, launcher, read } from '../../seed/content'
import { announcements } from '../../seed/news'
import { address } from '../../shared/addresses'
import { noticeOf } from '../../shared/notices'
import { Refused } from '../../world/Refused'

const icon = (name: string) => address('img1', `/icon/${name}.svg`)

export const getBanners: Method = ({ world, isChinese }) =>
  banners.map(({ id, title, link }) => ({
    title: read(title, isChinese),
    jumpUrl: link,
    srcUrl: address('img1', `/banner/${isChinese ? 'zh' : 'en'}/${id}.svg`),
    whiteModeSrcUrl: '',
    lan: 1,
    isBlank: 0,
    updateTime: world.begin,
    sort: id,
    type: 1,
  }))

export const getLastPublicNotice: Method = (call) => ({
  publicNotice: { notifyList: announcements.slice(0, 5).map((one) => noticeOf(call, one)) },
})

export const getNotifyDetail: Method = (call) => {
  const found = announcements.find(({ id }) => String(id) === call.values.detailId)
  if (!found) throw new Refused('1002', { zh: '没有该公告', en: 'There is no such announcement' })
  return { notifyDetail: noticeOf(call, found) }
}

/** The launcher and the cards, in the language that `lan` names. */
export const getAppHomePageCms: Method = ({ values: { lan = '' } }) => {
  const language = languageOfCode(lan)
  const entry = ({ name, icon: picture, link }: Entry) => ({
    name: name[language],
    typeName: '',
    third: 0,
    icon: icon(picture),
    jumpUrl: link,
  })
  return {
    defaultFuncList: launcher.map(entry),
    typeFuncList: functions.map(({ kind, entries }) => ({ type: kind[language], funcList: entries.map(entry) })),
    activityList: cards.map((group) =>
      group.map(({ title, text, icon: picture, link }, index) => ({
        theme: title[language],
        desc: text[language],
        icon: icon(picture),
        jumpUrl: link,
        show: 1,
        sort: index,
        login: 0,
        myId: '',
        third: 0,
        lan: Number(lan),
        entranceNumber: 0,
        Id: '',
        id: '',
      })),
    ),
    quotesList: [{ marketName: 'btc_usdt' }],
  }
}

/** Android devices tell theirs; nothing needs it. */
export const recordMacAddr: Method = () => {}
