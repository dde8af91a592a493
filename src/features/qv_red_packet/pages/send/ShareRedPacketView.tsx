import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { redPacketPage } from 'qv_common/utils/ScanUtils'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { LogoQrCode } from 'qv_common/widgets/QrCode'
import { localized } from '../../assets/localized'
import type { ScannedPacket } from '../../stores/lastPacket'

const Logo = images['qv_icon.png']

/** A red packet as a picture, which gives its shares to those who scan it. */
const ShareRedPacketView = observer(({ rpId, endTime }: ScannedPacket) => (
  <article className="relative flex aspect-[1236/2196] flex-col items-center overflow-hidden rounded-8 bg-[#8c0b21] bg-linear-to-b from-[#ab0f2a] to-[#8c0b21] pb-30 text-16 text-[#fadeae]">
    <Envelope />
    <h2 className="relative mt-56 px-24 text-balance text-center font-bold text-28">{localized('poster_title')}</h2>
    <LogoQrCode text={rpId} className="mt-auto size-100 overflow-hidden rounded-4">
      <Logo className="size-15 text-[#a80f2b]" />
    </LogoQrCode>
    <p className="relative mt-20 px-24 text-center">{localized('str_packet_get_by_scan')}</p>
    <p className="relative mt-40 px-24 text-center">
      {localized('str_packet_get_end_time')}
      {QVDateUtils.formatTimestamp(endTime)}
    </p>
  </article>
))

/** The flap of an envelope with its seal. */
const Envelope = observer(() => (
  <svg viewBox="0 0 375 666" className="absolute inset-0 size-full" aria-hidden="true">
    <path d="M0 0h375v230q-187 120-375 0z" fill="#c4122f" />
    <circle cx="187.5" cy="290" r="52" fill="#fadeae" />
    <circle cx="187.5" cy="290" r="42" fill="none" stroke="#e0a84e" strokeWidth="3" />
    <path d="M187.5 264l26 26-26 26-26-26z" fill="#e0a84e" />
  </svg>
))

export const showRedPacket = (packet: ScannedPacket): void =>
  CommonShareDialog.show(<ShareRedPacketView {...packet} />, {
    typeList: ['qv_chat', 'save_photo', 'link', 'more'],
    link: redPacketPage(packet.rpId),
  })
