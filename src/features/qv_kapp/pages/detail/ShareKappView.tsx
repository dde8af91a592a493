import { observer } from 'mobx-react-lite'
import { settings } from 'platform/settings'
import { images as commonImages } from 'qv_common/assets/images'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { LogoQrCode } from 'qv_common/widgets/QrCode'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { KAppDetail } from '../../model/KAppDetail'

const Logo = images['icon_logo_qv.png']
const Sign = commonImages['qv_icon.png']

/** The chat's link to a mini-app, on the page that leads others to the client. */
const shareLink = (appId: number): string =>
  `https://${settings.chatLinkHost}/h5/#/kApp?flutter://Community/KAppDetail?${JSON.stringify({ appId: String(appId) })}`

interface Props {
  name: string
  appId: number
  content: string
}

/** A mini-app as a picture, which opens it for those who scan it. */
const ShareKappView = observer(({ name, appId, content }: Props) => (
  <article className="flex min-h-584 flex-col bg-linear-to-br from-[#3b1c6b] to-[#c4223c] p-20 text-center text-label">
    <header className="flex items-center gap-8">
      <Logo className="size-40" />
      <b className="text-24">{localized('岚石')}</b>
      <span className="ml-auto min-w-0 break-words text-16">www.{WorldIpTool.getDomain()}</span>
    </header>
    <h2 className="mt-36 font-bold text-28">{name}</h2>
    <p className="mt-15 text-16">{content}</p>
    <LogoQrCode text={shareLink(appId)} className="mx-auto mt-auto size-100 overflow-hidden rounded-2">
      <Sign className="size-16 text-[#c4223c]" />
    </LogoQrCode>
    <p className="mt-14 mb-16 text-16">{localized('扫码体验')}</p>
  </article>
))

export const shareKapp = ({ name, appId, remark }: KAppDetail): void =>
  CommonShareDialog.show(<ShareKappView name={name} appId={appId} content={remark} />)
