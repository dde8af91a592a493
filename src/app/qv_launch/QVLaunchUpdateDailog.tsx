import { observer } from 'mobx-react-lite'
import { openOutside } from 'platform/device'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { images } from './assets/images'
import { CloseButton } from './CloseButton'
import type { UpdateInfo } from './checkUpdate'
import { localized } from './common/localized'

const Background = images['qv_launch_upgrade_bg.png']
const Logo = images['qv_launch_update_logo.png']

function download(url: string): void {
  if (!openOutside(url)) CommonToast.show(`Could not launch ${url}`, { toastType: 'failed' })
}

/** Tells of a new version. A forced one leaves no way past it. */
export const QVLaunchUpdateDailog = observer(({ info, close }: { info: UpdateInfo; close: () => void }) => (
  <div className="flex flex-col items-center gap-24">
    <section className="flex max-h-[80dvh] w-300 flex-col overflow-hidden rounded-12 bg-dark02 text-center text-white01">
      <Background className="h-147 w-full shrink-0" />
      <div className="-mt-28 relative mx-auto grid size-56 shrink-0 place-items-center rounded-16 bg-dark02 shadow-lg">
        <Logo className="size-32 text-main" />
      </div>
      <h1 className="mt-12 font-bold text-18">{localized('版本更新')}</h1>
      <p className="text-12 text-gray02">{info.channelVersion}</p>
      <p className="mt-12 shrink overflow-y-auto whitespace-pre-line px-24 text-start text-14 text-white02 leading-[1.5]">
        {info.description}
      </p>
      <CommonButton buttonSize="BIG" className="m-24 shrink-0" onClick={() => download(info.url)}>
        {localized('立即更新')}
      </CommonButton>
    </section>
    {info.force !== '1' && <CloseButton onClick={close} />}
  </div>
))
