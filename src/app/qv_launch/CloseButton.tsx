import { observer } from 'mobx-react-lite'
import { images } from './assets/images'
import { localized } from './common/localized'

const Cross = images['qv_launchpop_close.png']

/** The way out of a pop-up, under its card. */
export const CloseButton = observer(({ onClick }: { onClick: () => void }) => (
  <button
    type="button"
    aria-label={localized('close')}
    className="size-48 text-label active:opacity-60"
    onClick={onClick}
  >
    <Cross className="mx-auto size-36 stroke-[1.25]" />
  </button>
))
