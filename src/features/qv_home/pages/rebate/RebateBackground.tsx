import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'

const Logo = images['qv_icon.png']

/** How far from the coin each friend is, at what angle, and how large. */
const friends = [
  [70, 205, 14],
  [70, 330, 12],
  [112, 243, 11],
  [112, 296, 15],
  [112, 175, 13],
  [112, 10, 10],
  [152, 212, 13],
  [152, 270, 10],
  [152, 326, 14],
  [152, 168, 10],
] as const

/** Behind the invitation: friends around a coin. It looks the same in both appearances. */
export const RebateBackground = observer(({ className }: { className?: string }) => (
  <svg viewBox="0 0 335 598" preserveAspectRatio="xMidYMax slice" className={className} aria-hidden="true">
    <defs>
      <linearGradient id="rebate-night" x2="0.6" y2="1">
        <stop stopColor="#3a241d" />
        <stop offset="0.55" stopColor="#1d1311" />
        <stop offset="1" stopColor="#4a2a20" />
      </linearGradient>
      <linearGradient id="rebate-copper" x2="1" y2="1">
        <stop stopColor="#ffe3d4" />
        <stop offset="0.6" stopColor="#cb8260" />
        <stop offset="1" stopColor="#8d563d" />
      </linearGradient>
    </defs>
    <path d="M0 0h335v598H0z" fill="url(#rebate-night)" />
    <g transform="translate(168 442)" fill="none" stroke="#cb8260">
      {[70, 112, 152].map((radius) => (
        <circle key={radius} r={radius} strokeOpacity={0.5 - radius / 500} />
      ))}
      {friends.map(([distance, angle, size]) => (
        <g
          key={`${distance} ${angle}`}
          transform={`rotate(${angle}) translate(${distance}) rotate(${-angle}) scale(${size / 12})`}
        >
          <circle r="12" fill="#2a1a16" strokeOpacity="0.8" />
          <path d="M0-6a3 3 0 1 1 0 6 3 3 0 0 1 0-6zM-6 7a6 5 0 0 1 12 0z" fill="#cb8260" stroke="none" />
        </g>
      ))}
      <circle r="40" fill="url(#rebate-copper)" stroke="none" />
      <circle r="33" stroke="#5d3524" strokeOpacity="0.5" strokeWidth="2" />
      <Logo x={-18} y={-18} width={36} height={36} stroke="#5d3524" />
    </g>
  </svg>
))
