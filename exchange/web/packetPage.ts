import { address } from '../shared/addresses'

const texts = {
  zh: {
    title: '红包',
    got: '您领到了',
    where: '已存入您的现货账户。',
    elsewhere: '请在应用中打开此页面，领取您的红包。',
    failed: '无法连接',
    again: '重试',
  },
  en: {
    title: 'Red packet',
    got: 'Your share',
    where: 'It is in your spot account.',
    elsewhere: 'Open this page in the app to take your share.',
    failed: 'Could not connect',
    again: 'Try again',
  },
}

/**
 * Gives the user whom the client has signed in a share of the packet that the address names. The client signs the call;
 * who opens the page again sees the same share.
 */
export const packetPage = (language: 'zh' | 'en'): string => `<h1>${texts[language].title}</h1>
<p role="status"></p>
<script>
  const text = ${JSON.stringify(texts[language])}
  const say = (...lines) => document.querySelector('[role=status]').replaceChildren(...lines)
  const strong = (textContent) => Object.assign(document.createElement('b'), { textContent })
  // Outside the client nobody answers.
  const nobody = setTimeout(say, 2000, text.elsewhere)
  async function take(signed) {
    clearTimeout(nobody)
    const { newUrl, ...params } = JSON.parse(signed)
    try {
      const path = '/gateway/${address('vip', '/api/m/V1_6/takeRedPack').replace('https://', '')}'
      const reply = await fetch(path, { method: 'POST', body: new URLSearchParams(params) })
      const { resMsg, datas } = await reply.json()
      if (resMsg.code === '1000') say(text.got, strong(datas.amount + ' ' + datas.currencyName), text.where)
      else say(resMsg.message)
    } catch {
      const again = Object.assign(document.createElement('a'), { href: '', textContent: text.again })
      say(text.failed, again)
    }
  }
  const { rpId, recommendCode } = Object.fromEntries(new URLSearchParams(location.search))
  const paramJSON = { rpId, recommendCode }
  QVAPP.postMessage(JSON.stringify({ method: 'doRequest', params: { url: '', paramJSON }, callback: 'take' }))
</script>`
