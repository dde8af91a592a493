import { observer } from 'mobx-react-lite'

/** Behind the poster of a market: night, and candles that rise. It looks the same in both appearances. */
export const ShareBackground = observer(({ className }: { className?: string }) => (
  <svg viewBox="0 0 300 448" preserveAspectRatio="none" className={className} aria-hidden="true">
    <defs>
      <linearGradient id="share-night" x2="1" y2="1">
        <stop stopColor="#2c2a5c" />
        <stop offset="1" stopColor="#0e0e1c" />
      </linearGradient>
      <linearGradient id="share-candle" x2="0" y2="1">
        <stop stopColor="#8f8aff" stopOpacity="0.4" />
        <stop offset="1" stopColor="#8f8aff" stopOpacity="0.05" />
      </linearGradient>
    </defs>
    <path d="M0 0h300v448H0z" fill="url(#share-night)" />
    <path
      d="M176 226h14v52h-14zM198 196h14v60h-14zM220 208h14v36h-14zM242 150h14v72h-14zM264 112h14v66h-14zM182 210h2v84h-2zM204 180h2v92h-2zM226 190h2v70h-2zM248 132h2v104h-2zM270 92h2v100h-2z"
      fill="url(#share-candle)"
    />
  </svg>
))
