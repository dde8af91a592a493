import { observer } from 'mobx-react-lite'
import { openServicePage } from 'qv_common/utils/servicePages'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { openLink } from '../../actions/openLink'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { FuncItem } from '../../model/home'

const More = images['icon_more_launcher.png']
const Default = images['icon_default_launcher.png']

/** Customer service has an address of its own, where the entry brings none. */
function openFunction({ name, jumpUrl }: FuncItem): void {
  if (!jumpUrl && name === localized('在线客服')) void openServicePage('onlineServiceUrl', name)
  else openLink(jumpUrl)
}

/** A function of the client; without one, the way to all of them. */
export const QVLauncherItem = observer(({ item, onTap }: { item?: FuncItem; onTap?: () => void }) => (
  <button
    type="button"
    className="flex h-52 flex-col items-center justify-center gap-6 px-4 text-12 text-white02 pressed:opacity-60"
    onClick={() => (item ? openFunction(item) : onTap?.())}
  >
    {item ? (
      <span className="size-24">
        <CommonImage src={item.icon} className="size-24" broken={<Default className="size-24 text-gray02" />} />
      </span>
    ) : (
      <More className="size-24 text-gray02" />
    )}
    <span className="w-full truncate">{item?.name?.trim() ?? localized('更多')}</span>
  </button>
))
