import { PageState, page } from 'platform/PageState'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { Spinner } from 'qv_common/widgets/CommonStatusView'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from './assets/images'
import { CloseButton } from './CloseButton'
import { localized } from './common/localized'

interface Props {
  picture: string
  /** Where a tap on the picture leads, or '' if nowhere. */
  link: string
  /** Ends with whether the pop-up shall never come again. */
  close: (dontRemind: boolean) => void
}

class QVLaunchNoticeDialogState extends PageState {
  dontRemind = false
}

/** An activity's picture. Who taps it has seen it. */
export const QVLaunchNoticeDialog = page(
  (_: Props) => new QVLaunchNoticeDialogState(),
  (page, { picture, link, close }) => {
    const Tick = images[page.dontRemind ? 'qv_launch_pop_selected.png' : 'qv_launch_pop_unselected.png']
    return (
      <div className="flex flex-col items-center gap-16 text-label">
        <button
          type="button"
          onClick={() => {
            close(true)
            if (link) QVModuleService.invokeByUrl(link)
          }}
        >
          <span className="grid h-400 w-300 place-items-center">
            <CommonImage
              src={picture}
              alt={localized('活动详情')}
              className="size-full rounded-12 object-contain"
              placeholder={<Spinner className="size-32 animate-spin" />}
              broken={localized('活动详情')}
            />
          </span>
        </button>
        <CloseButton onClick={() => close(page.dontRemind)} />
        <button
          type="button"
          aria-pressed={page.dontRemind}
          className="-mt-8 flex h-40 items-center gap-6 px-12 text-14"
          onClick={() => {
            page.dontRemind = !page.dontRemind
          }}
        >
          <Tick className="size-14" />
          {localized('不再提醒')}
        </button>
      </div>
    )
  },
)
