import { day, hour } from '../world/Clock'

/** A message to one user. */
export interface Message {
  /** What it is about; clients know the kinds. */
  type: number
  zh: string
  en: string
  /** Where "more" leads: "coin=USDT", "orderId=700001". */
  appParam?: string
}

const picture = (from: string, to: string, shape: string) =>
  `<img alt="" src="data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 690 260"><linearGradient id="a" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><rect width="690" height="260" rx="16" fill="url(#a)"/><path d="${shape}" fill="none" stroke="#fff" stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/></svg>`,
  )}">`
const vote = picture('#3b1c6b', '#e5304c', 'M285 130l44 46 78-92M225 60h240v140H225z')
const friends = picture(
  '#0d3b4f',
  '#17a673',
  'M270 110a34 34 0 1 0 68 0a34 34 0 1 0-68 0M240 200q64-64 128 0M420 90v80M380 130h80',
)

/** What everyone has in the inbox from the start, by its age. */
export const oldMessages: (Message & { ago: number })[] = [
  {
    ago: 3 * hour,
    type: 1001,
    zh: `<h3>投票上币第12期开始</h3><p>为您支持的项目投票，参与即有机会获得空投。</p>${vote}<p>跳至：<a href="#time">时间</a> <a href="#rules">规则</a></p><h4 id="time">时间</h4><p>即日起至本周日 20:00。</p><h4 id="rules">规则</h4><ul><li>每持有 100 QV 可投一票。</li><li>票数最高的两个项目将上线。</li></ul>`,
    en: `<h3>Vote for the next coin</h3><p>Support a project. Everyone who votes can win some of it.</p>${vote}<p>Jump to: <a href="#time">time</a> <a href="#rules">rules</a></p><h4 id="time">Time</h4><p>From now until Sunday, 20:00.</p><h4 id="rules">Rules</h4><ul><li>Each 100 QV that you hold are a vote.</li><li>The first two projects will be listed.</li></ul>`,
  },
  {
    ago: 26 * hour,
    type: 1014,
    zh: '<p>您关注的 <b>BTC/USDT</b> 24小时波动超过 5%，请注意风险。</p>',
    en: '<p><b>BTC/USDT</b>, one of your favourites, has moved by more than 5% in 24 hours.</p>',
  },
  {
    ago: 2 * day,
    type: 1005,
    zh: `<p>邀请好友注册交易，最高可获 40% 手续费返佣。</p>${friends}`,
    en: `<p>Invite friends and earn up to 40% of the fees they pay.</p>${friends}`,
  },
  {
    ago: 4 * day,
    type: 1004,
    zh: '<p>逐仓杠杆风险率低于 110% 时将被强制平仓，请及时补充保证金。</p>',
    en: '<p>An isolated margin account is sold off below a risk rate of 110%. Add coins in time.</p>',
  },
  {
    ago: 9 * day,
    type: 1003,
    zh: '<p>上月账单已生成，可在资产页查看。</p>',
    en: '<p>Your statement for last month is ready. You find it under Assets.</p>',
  },
  {
    ago: 30 * day,
    type: 1000,
    zh: '<p>欢迎来到QV！请先完成身份认证并设置资金密码。</p>',
    en: '<p>Welcome to QV! Verify your identity and set a fund password first.</p>',
  },
]
