import { observer } from 'mobx-react-lite'
import encodeQR from 'qr'
import type { ReactNode } from 'react'

interface Props {
  text: string
  /** A quarter of it may be covered, as by a logo in its middle. */
  isCovered?: boolean
  className?: string
}

/** A text as a QR code, dark on white in both appearances, since scanners expect that. */
export const QrCode = observer(({ text, isCovered, className }: Props) => {
  const rows = encodeQR(text, 'raw', { border: 2, ecc: isCovered ? 'quartile' : 'medium' })
  const dots = rows.flatMap((row, y) => row.flatMap((dark, x) => (dark ? `M${x} ${y}h1v1h-1z` : [])))
  return (
    <svg viewBox={`0 0 ${rows.length} ${rows.length}`} className={className} role="img" aria-label={text}>
      <rect width="100%" height="100%" fill="#fff" />
      <path d={dots.join('')} shapeRendering="crispEdges" />
    </svg>
  )
})

interface LogoProps extends Omit<Props, 'isCovered'> {
  /** The picture in the middle: `<Logo className="size-14" />`. */
  children: ReactNode
}

/** A code on a poster, with a logo in its middle. `className` is its size. */
export const LogoQrCode = observer(({ text, className = '', children }: LogoProps) => (
  <span className={`relative grid shrink-0 place-items-center ${className}`}>
    <QrCode isCovered text={text} className="absolute inset-0 size-full" />
    <span className="relative rounded-2 bg-label p-2 text-main">{children}</span>
  </span>
))
