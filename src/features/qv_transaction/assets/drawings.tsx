import { observer } from 'mobx-react-lite'

/** Behind the poster of an order: night, and a curve that rises. It looks the same in both appearances. */
export const EntrustShare = observer(({ className }: { className?: string }) => (
  <svg viewBox="0 0 300 448" preserveAspectRatio="none" className={className} aria-hidden="true">
    <defs>
      <linearGradient id="entrust-night" x2="1" y2="1">
        <stop stopColor="#232a3d" />
        <stop offset="1" stopColor="#0d1018" />
      </linearGradient>
      <linearGradient id="entrust-curve" x2="0" y2="1">
        <stop stopColor="#e5304c" stopOpacity="0.35" />
        <stop offset="1" stopColor="#e5304c" stopOpacity="0" />
      </linearGradient>
    </defs>
    <path d="M0 0h300v448H0z" fill="url(#entrust-night)" />
    <path d="M0 346c70 0 112-4 150-18s44-34 76-44 48-46 74-96v240H0z" fill="url(#entrust-curve)" />
    <path d="M0 346c70 0 112-4 150-18s44-34 76-44 48-46 74-96" fill="none" stroke="#e5304c" strokeOpacity="0.6" />
  </svg>
))
