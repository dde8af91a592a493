/** Takes over "#aarrggbb" colours by their names. */
export function colour(colours: Record<string, string>): void {
  for (const [name, text] of Object.entries(colours)) {
    const [, alpha, rgb] = /^#(..)(.{6})$/.exec(text) ?? []
    if (rgb) document.documentElement.style.setProperty(`--${name}`, `#${rgb}${alpha}`)
  }
}

const chinese = {
  chat: '聊天',
  back: '返回',
  write: '说点什么',
  send: '发送',
  packet: '红包',
  bonus: '赠金红包',
  deduction: '抵扣金红包',
  picture: '图片',
  balance: '可用余额',
  trade: '交易',
  more: '更多',
  call: '语音通话',
  calling: '正在呼叫',
  hangUp: '挂断',
  miniApps: '小程序',
  share: '分享',
  orders: '近30天订单',
  completed: '完成率',
  add: '加为好友',
  remove: '删除好友',
}
const english: typeof chinese = {
  chat: 'Chat',
  back: 'Back',
  write: 'Say something',
  send: 'Send',
  packet: 'Red packet',
  bonus: 'Bonus packet',
  deduction: 'Fee credit packet',
  picture: 'Picture',
  balance: 'Available',
  trade: 'Trade',
  more: 'More',
  call: 'Call',
  calling: 'Calling',
  hangUp: 'Hang up',
  miniApps: 'Mini-apps',
  share: 'Share',
  orders: 'Orders in 30 days',
  completed: 'Completed',
  add: 'Add as a friend',
  remove: 'Remove from friends',
}
let language = 2
export const speak = (languageIndex: number): void => {
  language = languageIndex
}
export const texts = () => (language === 1 ? chinese : english)
