import { ArrowBigUpDash, Circle, CircleCheck, CircleX } from 'lucide-react'
import { observer } from 'mobx-react-lite'

/** Something new on its way up, over a quiet grid. */
const UpgradeBackground = observer((props: { className?: string }) => (
  <svg viewBox="0 0 300 147" preserveAspectRatio="xMidYMid slice" aria-hidden="true" {...props}>
    <defs>
      <linearGradient id="qv_launch_sky" x1="0" y1="0" x2="1" y2="1">
        <stop offset="0" stopColor="var(--qv_common-main)" />
        <stop offset="1" stopColor="color-mix(in oklab, var(--qv_common-main), #2b0a3d 70%)" />
      </linearGradient>
    </defs>
    <rect width="300" height="147" fill="url(#qv_launch_sky)" />
    <g fill="none" stroke="#fff">
      <path strokeOpacity="0.12" d="M0 37h300M0 74h300M0 111h300M50 0v147M100 0v147M150 0v147M200 0v147M250 0v147" />
      <path
        strokeOpacity="0.9"
        strokeWidth="3"
        strokeLinecap="round"
        strokeLinejoin="round"
        d="m28 116 46-26 34 14 52-44 36 16 66-52"
      />
      <path strokeOpacity="0.9" strokeWidth="3" strokeLinecap="round" strokeLinejoin="round" d="M240 22h23v23" />
    </g>
    <path fill="#fff" fillOpacity="0.1" d="m28 116 46-26 34 14 52-44 36 16 66-52v123H28z" />
  </svg>
))

export const images = {
  'qv_launch_upgrade_bg.png': UpgradeBackground,
  'qv_launch_update_logo.png': ArrowBigUpDash,
  'qv_launchpop_close.png': CircleX,
  'qv_launch_pop_selected.png': CircleCheck,
  'qv_launch_pop_unselected.png': Circle,
}
