import { observer } from 'mobx-react-lite'

interface Props {
  className?: string
}

const star = 'M0-1 .225-.309H.951L.363.118.588.809 0 .382-.588.809-.363.118-.951-.309H-.225Z'

export const ChinaFlag = observer(({ className }: Props) => (
  <svg viewBox="0 0 20 20" className={className} aria-hidden="true">
    <path fill="#de2910" d="M0 0h20v20H0z" />
    <g fill="#ffde00">
      <path d={star} transform="translate(7 10) scale(3.6)" />
      {[
        [12, 5],
        [14.2, 7.6],
        [14.2, 11.2],
        [12, 14],
      ].map(([x, y]) => (
        <path key={y} d={star} transform={`translate(${x} ${y}) scale(1.2)`} />
      ))}
    </g>
  </svg>
))

export const CanadaFlag = observer(({ className }: Props) => (
  <svg viewBox="0 0 20 20" className={className} aria-hidden="true">
    <path fill="#fff" d="M0 0h20v20H0z" />
    <path
      fill="#d52b1e"
      d="M0 0h4.5v20H0zM15.5 0H20v20h-4.5zM10 4.6l.9 1.7 1-.5-.5 2.7 1.3-1.4.3.8 1.4-.3-.5 1.5.6.4-2.3 1.9.3 1-2.2-.4.1 2.4h-.8l.1-2.4-2.2.4.3-1-2.3-1.9.6-.4-.5-1.5 1.4.3.3-.8 1.3 1.4-.5-2.7 1 .5z"
    />
  </svg>
))

/** A person who holds up a document and a signed sheet. */
export const KycPhoto = observer(({ className }: Props) => (
  <svg
    viewBox="0 0 160 106"
    fill="none"
    stroke="currentColor"
    strokeWidth="2"
    strokeLinecap="round"
    strokeLinejoin="round"
    className={className}
    aria-hidden="true"
  >
    <circle cx="80" cy="26" r="15" />
    <path d="M48 100V80c0-14 10-24 24-24h16c14 0 24 10 24 24v20M64 100V84M96 100V84" />
    <g className="text-main" fill="var(--qv_common-dark03)">
      <rect x="8" y="46" width="48" height="33" rx="4" />
      <path d="M104 42h32l10 10v34h-42z" />
      <g fill="none">
        <circle cx="21" cy="58" r="4" />
        <path d="M14 71c1-5 13-5 14 0M35 56h13M35 63h13M35 70h8" />
        <path d="M112 55h18M112 62h26M113 76c4-8 6-6 5-2s5-4 6-2 3 3 13 0" />
      </g>
    </g>
  </svg>
))

export const GoogleSign = observer(({ className }: Props) => (
  <svg viewBox="0 0 24 24" className={className} aria-hidden="true">
    <path
      fill="#4285f4"
      d="M22.56 12.25c0-.78-.07-1.53-.2-2.25H12v4.26h5.92a5.06 5.06 0 0 1-2.21 3.31v2.77h3.57c2.08-1.92 3.28-4.74 3.28-8.09"
    />
    <path
      fill="#34a853"
      d="M12 23c2.97 0 5.46-.98 7.28-2.66l-3.57-2.77a6.6 6.6 0 0 1-3.71 1.06c-2.86 0-5.29-1.93-6.16-4.53H2.18v2.84A11 11 0 0 0 12 23"
    />
    <path fill="#fbbc05" d="M5.84 14.09a6.6 6.6 0 0 1 0-4.18V7.07H2.18a11 11 0 0 0 0 9.86z" />
    <path
      fill="#ea4335"
      d="M12 5.38c1.62 0 3.06.56 4.21 1.64l3.15-3.15A11 11 0 0 0 2.18 7.07l3.66 2.84C6.71 7.31 9.14 5.38 12 5.38"
    />
  </svg>
))

/** A phone with an authenticator code, and a shield. */
export const AuthenticatorPhone = observer(({ className }: Props) => (
  <svg
    viewBox="0 0 180 120"
    fill="none"
    stroke="currentColor"
    strokeWidth="2"
    strokeLinecap="round"
    strokeLinejoin="round"
    className={className}
    aria-hidden="true"
  >
    <path d="M22 104h136" className="text-dark05" />
    <g fill="var(--qv_common-dark03)">
      <rect x="56" y="8" width="56" height="96" rx="9" />
      <path className="text-main" d="M118 50c8 0 14-3 18-8 4 5 10 8 18 8v16c0 14-7 22-18 27-11-5-18-13-18-27z" />
    </g>
    <path d="M78 16h12" />
    <circle cx="84" cy="44" r="13" className="text-dark05" />
    <path d="M84 31a13 13 0 0 1 11 20M66 74h8M80 74h8M94 74h8M66 84h20" />
    <path d="m128 67 6 6 11-12" className="text-main" />
  </svg>
))
