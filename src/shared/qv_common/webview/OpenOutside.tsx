import { observer } from 'mobx-react-lite'
import { openOutside } from 'platform/device'
import { commonLocalized } from '../common/commonLocalized'

/** Over a web page that may forbid to be shown in the client. */
export const OpenOutside = observer(({ url }: { url: string }) => (
  <button type="button" className="min-h-44 w-full px-16 text-14 text-main" onClick={() => openOutside(url)}>
    {commonLocalized('open_outside')}
  </button>
))
