import { observer } from 'mobx-react-lite'
import { device } from 'platform/device'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { type ReactNode, useRef, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { showQVEDialog } from '../navigator/QVNavigator'
import { QVCommon } from '../QVCommon'
import { Attempt } from '../utils/Attempt'
import { copy } from '../utils/copy'
import { captureView, saveView, tellUnsaved } from '../utils/saveView'
import { openLogin } from '../utils/signedIn'
import { CommonSheet } from './CommonSheet'

export type SHARE_TYPE = 'qv_chat' | 'save_photo' | 'link' | 'more'

/** What a target does with the poster. `close` closes the sheet. */
interface Sharing {
  poster?: Element | null
  link: string
  close: () => void
}

/** Hands the poster on as each system takes it: a saved file on Android, bytes on iOS. */
async function handOn(sharing: Sharing, take: (path?: string, bytes?: Uint8Array) => unknown): Promise<void> {
  if (device.isIOS) {
    const bytes = await captureView(sharing.poster)
    if (!bytes) return tellUnsaved()
    await take(undefined, bytes)
  } else {
    const path = await saveView(sharing.poster, { needToast: false })
    if (!path) return
    await take(path)
  }
  sharing.close()
}

async function shareToChat(sharing: Sharing): Promise<void> {
  if (QVUserInfoManager.sharedInstance.isLogin)
    await handOn(sharing, (path, bytes) => QVModuleService.use<QVParley>('qv_parley')?.shareImageToChat(path, bytes))
  else {
    sharing.close()
    void openLogin()
  }
}

const shareMore = (sharing: Sharing) =>
  handOn(sharing, (path, bytes) => (path ? QVCommon.callSysShare(path) : QVCommon.callIOSSysShare(bytes)))

const copyLink = ({ link }: Sharing) => copy(link, commonLocalized('已复制到剪切板'))

interface ShareItem {
  title: '岚石' | '保存' | '链接' | '更多'
  icon: `ic_share_${'qv_chat' | 'download' | 'short_url' | 'more'}.png`
  onTap: (sharing: Sharing) => unknown
}

const shareItems: Record<SHARE_TYPE, ShareItem> = {
  qv_chat: { title: '岚石', icon: 'ic_share_qv_chat.png', onTap: shareToChat },
  save_photo: { title: '保存', icon: 'ic_share_download.png', onTap: ({ poster }) => saveView(poster) },
  link: { title: '链接', icon: 'ic_share_short_url.png', onTap: copyLink },
  more: { title: '更多', icon: 'ic_share_more.png', onTap: shareMore },
}

/** A poster that is higher than the screen begins at its foot, where the code to scan is. */
const showFoot = (box: HTMLElement | null) => box?.scrollTo(0, box.scrollHeight)

interface Props {
  poster: ReactNode | Element
  typeList: SHARE_TYPE[]
  link: string
  close: () => void
}

const ShareSheet = observer(function ShareSheet({ poster, typeList, link, close }: Props) {
  const drawn = useRef<HTMLDivElement>(null)
  // No target takes a tap while one is at work.
  const [attempt] = useState(() => new Attempt())
  const isOnPage = poster instanceof Element
  return (
    // A tap beside the poster goes through to the barrier, which closes it all.
    <div className="pointer-events-none! flex h-full w-full flex-col *:*:pointer-events-auto">
      <div ref={showFoot} className="flex min-h-0 flex-[1_1_0] flex-col overflow-y-auto px-20 pb-20">
        <div className="pointer-events-none! min-h-[max(env(safe-area-inset-top),calc(20*var(--spacing)))] basis-100" />
        <div ref={drawn} className="shrink-0">
          {!isOnPage && poster}
        </div>
      </div>
      <div className="contents">
        <CommonSheet className="p-0" onClose={close}>
          <div className="flex h-134 items-center gap-26 overflow-x-auto px-22">
            {typeList.map((type) => {
              const { title, icon, onTap } = shareItems[type]
              const Icon = images[icon]
              return (
                <button
                  key={type}
                  type="button"
                  className="flex w-54 shrink-0 flex-col items-center gap-9 text-12 text-gray01"
                  onClick={() =>
                    attempt.run(async () =>
                      onTap({ poster: isOnPage ? poster : drawn.current?.firstElementChild, link, close }),
                    )
                  }
                >
                  <span className="grid size-54 place-items-center rounded-27 bg-dark03 text-white01">
                    <Icon className="size-24" />
                  </span>
                  {commonLocalized(title)}
                </button>
              )
            })}
          </div>
        </CommonSheet>
      </div>
    </div>
  )
})

export const CommonShareDialog = {
  /**
   * Shows a poster, unless it already stands on the page, with ways to pass it on. `link` is what the target `link`
   * copies.
   */
  show(
    poster: ReactNode | Element,
    { typeList = ['qv_chat', 'save_photo', 'more'], link = '' }: { typeList?: SHARE_TYPE[]; link?: string } = {},
  ): void {
    void showQVEDialog('CommonShareDialog', (close) => (
      <ShareSheet poster={poster} typeList={typeList} link={link} close={() => close()} />
    ))
  },
}
