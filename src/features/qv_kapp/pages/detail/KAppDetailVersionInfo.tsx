import { observer } from 'mobx-react-lite'
import { localized } from '../../assets/localized'
import type { KAppDetail } from '../../model/KAppDetail'

/** What is new in the published version. */
export const KAppDetailVersionInfo = observer(({ detail }: { detail: KAppDetail }) => (
  <section>
    <div className="flex items-baseline justify-between gap-12 pb-12 text-13">
      <h2 className="font-medium text-16">{localized('app_version_function')}</h2>
      <span>
        {localized('app_version')} {detail.lastVersion}
      </span>
    </div>
    <p className="whitespace-pre-line">{detail.lastVersionDesc}</p>
  </section>
))
