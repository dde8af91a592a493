import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { KAppManager } from '../../actions/KAppManager'
import { localized } from '../../assets/localized'
import type { KAppDetail } from '../../model/KAppDetail'

/** What it is called, who made it, and the way into it. */
export const KAppDetailHeader = observer(({ detail }: { detail: KAppDetail }) => (
  <header className="flex min-h-96 gap-12">
    <CommonImage
      src={detail.icon}
      className="size-96 shrink-0 rounded-15 object-cover"
      placeholder={<i className="size-96 shrink-0 rounded-15 bg-dark03" />}
    />
    <div className="flex min-w-0 flex-1 flex-col gap-2">
      <h1 className="truncate font-medium text-18 text-white01">{detail.name}</h1>
      <p className="line-clamp-2">{detail.developerName}</p>
      <div className="mt-auto flex items-center gap-8 text-12">
        <span className="text-main">{localized('app_developer')}</span>
        {detail.innerStatus === 1 && (
          <span className="rounded-2 bg-main px-4 py-1 text-label">{localized('official_certified')}</span>
        )}
        <CommonButton
          className="ml-auto h-28 w-60 rounded-14 text-14 after:-inset-y-8"
          onClick={() => void KAppManager.openKApp(detail)}
        >
          {localized('app_download_option_open')}
        </CommonButton>
      </div>
    </div>
  </header>
))
