import { observer } from 'mobx-react-lite'
import { openOutside } from 'platform/device'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonCard } from 'qv_common/widgets/CommonCard'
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
    <CommonCard
      className="items-center p-0 text-center"
      footer={<CommonButton onClick={() => download(info.url)}>{localized('立即更新')}</CommonButton>}
    >
      <Background className="h-147 w-full" />
      <div className="-mt-28 relative grid size-56 place-items-center rounded-16 bg-dark02 shadow-lg">
        <Logo className="size-32 text-main" />
      </div>
      <h1 className="mt-12 font-bold text-18 text-white01">{localized('版本更新')}</h1>
      <p className="text-12 text-gray02">{info.channelVersion}</p>
      <p className="mt-12 whitespace-pre-line px-24 text-start leading-[1.5]">{info.description}</p>
    </CommonCard>
    {info.force !== '1' && <CloseButton onClick={close} />}
  </div>
))
