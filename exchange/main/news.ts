import type { Method } from '../call'
import { articles, flashes, read } from '../seed/content'
import { Refused } from '../world/Refused'

/** The newest ones, or with "down" those before a time. */
export const getNewsFlashByTime: Method = ({ world, isChinese, need, values: { time, size = '20' } }) => {
  const isDown = need('direction', 'up', 'down') === 'down' && !!time
  const found = flashes.filter(({ ago }) => !isDown || world.begin - ago < Number(time))
  return {
    newsFlashs: found.slice(0, Number(size)).map(({ id, ago, title, content }) => ({
      id,
      myId: id,
      newsFlashId: String(id),
      rank: 1,
      source: 'QV',
      createTime: world.begin - ago,
      publishDate: world.begin - ago,
      title: read(title, isChinese),
      content: read(content, isChinese),
    })),
  }
}

/** What a link in a chat says of an article. */
export const getNewsContent: Method = ({ world, isChinese, values: { newsId } }) => {
  const article = articles.find(({ id }) => id === newsId)
  if (!article) throw new Refused('1002', { zh: '没有该文章', en: 'There is no such article' })
  const time = world.begin - article.ago
  return {
    news: {
      id: 1,
      myId: 1,
      newsId,
      source: 'QV',
      titlePic: '',
      createTime: time,
      publishDate: time,
      title: read(article.title, isChinese),
      contentSub: read(article.summary, isChinese),
      content: read(article.content, isChinese),
    },
  }
}
