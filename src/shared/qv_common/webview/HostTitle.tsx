import { observer } from 'mobx-react-lite'

/**
 * In a bar, whose page this is. Its end tells that, so a name that is too long loses its beginning: it stands in a line
 * from right to left, between marks that keep it from left to right.
 */
export const HostTitle = observer(({ host }: { host: string }) => (
  <span dir="rtl" className="truncate text-left font-bold text-18" aria-hidden="true">
    {`\u200e${host}\u200e`}
  </span>
))
