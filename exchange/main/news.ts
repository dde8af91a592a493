import type { Call, Method } from '../call'
import { read } from '../seed/content'
import { type Article, articles, flashes } from '../seed/news'
import { Refused } from '../world/Refused'

/** The newest ones, or with "down" those before a time, or with "up" only those after it. */
function pageOf<T extends { ago: number }>({ world, need, values }: Call, all: readonly T[]): T[] {
  const { time, size = '20' } = values
  const isDown = need('direction', 'up', 'down') === 'down'
  const isMeant = (at: number) => !time || (isDown ? at < Number(time) : at > Number(time))
  return all.filter(({ ago }) => isMeant(world.begin - ago)).slice(0, Number(size))
}

export const getNewsFlashByTime: Method = (call) => ({
  newsFlashs: pageOf(call, flashes).map(({ id, ago, title, content, source }) => ({
    id,
    myId: id,
    newsFlashId: String(id),
    rank: 1,
    source,
    createTime: call.world.begin - ago,
    publishDate: call.world.begin - ago,
    title: read(title, call.isChinese),
    content: read(content, call.isChinese),
  })),
})

const item = ({ world, isChinese }: Call, article: Article) => {
  const id = articles.indexOf(article) + 1
  return {
    id,
    myId: id,
    newsId: article.id,
    source: 'QV',
    titlePic: article.picture,
    createTime: world.begin - article.ago,
    publishDate: world.begin - article.ago,
    title: read(article.title, isChinese),
    contentSub: read(article.summary, isChinese),
  }
}

export const getNewsListByTime: Method = (call) => ({
  newses: pageOf(call, articles).map((article) => ({ ...item(call, article), top: false })),
})

/** An article with its text. */
export const getNewsContent: Method = (call) => {
  const article = articles.find(({ id }) => id === call.values.newsId)
  if (!article) throw new Refused('1002', { zh: '没有该文章', en: 'There is no such article' })
  return { news: { ...item(call, article), content: read(article.content, call.isChinese) } }
}
