import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'

interface Props {
  className?: string
  strokeWidth?: number
}

const Card = observer(({ className, strokeWidth, children }: Props & { children: ReactNode }) => (
  <svg
    viewBox="0 0 54 34"
    fill="none"
    stroke="currentColor"
    strokeWidth={strokeWidth}
    strokeLinecap="round"
    strokeLinejoin="round"
    className={className}
    aria-hidden="true"
  >
    <rect x="1" y="1" width="52" height="32" rx="3" />
    {children}
  </svg>
))

/** An identity card with the face on the right. */
export const IdCardFront = observer((card: Props) => (
  <Card {...card}>
    <path d="M7 9h8M7 14h16M7 19h12M7 26h22" />
    <g className="text-main">
      <circle cx="41" cy="11" r="4" />
      <path d="M33 24c0-9 16-9 16 0z" />
    </g>
  </Card>
))

/** Its other side, with an emblem. */
export const IdCardBack = observer((card: Props) => (
  <Card {...card}>
    <path d="M23 8h24M27 13h16M15 22h8M15 27h8M28 22h12M28 27h16" />
    <g className="text-main">
      <circle cx="11" cy="10" r="5" />
      <path d="m11 7 .9 1.9 2 .3-1.5 1.4.4 2-1.8-1-1.8 1 .4-2-1.5-1.4 2-.3z" />
    </g>
  </Card>
))
