// What a mini-app has of the client. Each question goes out through QVAPP, which answers by calling a function by name.
let count = 0
export const ask = (method, params) =>
  new Promise((resolve) => {
    const callback = `answer${++count}`
    window[callback] = (text) => {
      delete window[callback]
      resolve(text)
    }
    QVAPP.postMessage(JSON.stringify({ method, params, callback }))
  })

const query = new URLSearchParams(location.search)
document.documentElement.dataset.theme = query.get('theme')
const isChinese = query.get('lang') === '1'
document.documentElement.lang = isChinese ? 'zh-Hans' : 'en'

/** Picks a text in the client's language. */
export const say = (zh, en) => (isChinese ? zh : en)

// The pages are written in English, with the Chinese text beside it.
if (isChinese) for (const element of document.querySelectorAll('[data-zh]')) element.textContent = element.dataset.zh

ask('getQVUserInfo').then((user) => {
  // A new user has no name yet, and the client writes "null" for it.
  const { nickName } = JSON.parse(user)
  document.querySelector('#hello').textContent =
    nickName && nickName !== 'null' ? say(`您好，${nickName}`, `Hello ${nickName}`) : say('您好', 'Hello')
})
