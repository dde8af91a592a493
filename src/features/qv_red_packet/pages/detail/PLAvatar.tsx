import { device } from 'platform/device'
import { send } from 'platform/http'
import { PageState, page } from 'platform/PageState'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { images } from '../../assets/images'
import { NetworkUtils } from '../../calls/chatSdk'

const Person = images['icon_user_head_local.png']

const PLImageUtils = {
  /** Where the chat keeps a user's picture. The file's name makes a changed one another address. */
  getAvatarImageURL: async (fileName: string, userId: string): Promise<string> =>
    `${await NetworkUtils.getImageDownloadUrl()}?action=ad&downloadAvatarType=small&user_uid=${userId}&enforceDawnload=1&localcachetag=${fileName}`,
}

interface Props {
  userId: string
  fileName: string
  /** Its size, such as `size-60`. */
  className: string
}

class PLAvatarState extends PageState {
  avatarURL = ''

  constructor(private readonly person: Props) {
    super()
  }

  override initState(): void {
    void this.load().catch(() => {})
  }

  /** The server may be named by its address alone, and then needs its name beside it, which no picture can send. */
  private async load(): Promise<void> {
    const url = await PLImageUtils.getAvatarImageURL(this.person.fileName, this.person.userId)
    const headers = device.isAndroid ? { host: `css.${WorldIpTool.getDomain()}` } : undefined
    const reply = await send({ url, headers })
    if (!reply.ok) return
    const picture = URL.createObjectURL(await reply.blob())
    this.own(() => URL.revokeObjectURL(picture))
    this.avatarURL = picture
  }
}

/** The picture of somebody in the chat. */
export const PLAvatar = page(
  (person: Props) => new PLAvatarState(person),
  ({ avatarURL }, { className }) =>
    avatarURL ? (
      <img src={avatarURL} alt="" className={`shrink-0 rounded-4 object-cover ${className}`} />
    ) : (
      <span className={`grid shrink-0 place-items-center rounded-4 bg-dark04 text-gray02 ${className}`}>
        <Person className="size-1/2" strokeWidth={1.5} />
      </span>
    ),
)
