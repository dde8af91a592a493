import {
  ArrowLeftRight,
  CandlestickChart,
  ChartNoAxesCombined,
  CircleQuestionMark,
  Gift,
  Handshake,
  Headset,
  Landmark,
  PiggyBank,
  Repeat2,
  Trophy,
  UsersRound,
  Wallet,
} from 'lucide-react'
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'

/** What the launcher's entries and the cards show, each in a colour that both appearances bear. */
export const icons = {
  spot: [ArrowLeftRight, '#e5304c'],
  futures: [CandlestickChart, '#f0892e'],
  markets: [ChartNoAxesCombined, '#17a673'],
  deposit: [Wallet, '#3d8bf2'],
  convert: [Repeat2, '#a45ee5'],
  people: [Handshake, '#12a5b8'],
  rebates: [UsersRound, '#e5304c'],
  loans: [Landmark, '#c98a12'],
  savings: [PiggyBank, '#e2578f'],
  help: [CircleQuestionMark, '#3d8bf2'],
  service: [Headset, '#17a673'],
  gift: [Gift, '#e5304c'],
  contest: [Trophy, '#d99a1c'],
} as const
export type IconName = keyof typeof icons

export function icon(name: IconName): string {
  const [Icon, color] = icons[name]
  return renderToStaticMarkup(createElement(Icon, { color, size: 60, strokeWidth: 1.75 }))
}
