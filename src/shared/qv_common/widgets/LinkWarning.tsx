import { observer } from 'mobx-react-lite'
import { commonLocalized } from '../common/commonLocalized'

/** Stands above words that came with a link: anyone may have written them. */
export const LinkWarning = observer(() => (
  <p className="mb-16 rounded-4 bg-dark03 p-12 text-13 text-yellow">{commonLocalized('无法确认来源')}</p>
))
