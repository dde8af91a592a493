import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { strangerAt } from 'qv_common/mixin/CommonJSMethodMixin'
import { askBeforeLeaving, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { HostTitle } from 'qv_common/webview/HostTitle'
import { OpenOutside } from 'qv_common/webview/OpenOutside'
import { WebFrame } from 'qv_common/webview/WebFrame'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { openNewsPage } from '../../openPages'
import { images } from './assets/images'
import { localized } from './assets/localized'

const Share = images['title_share_grey.png']
const Announcement = images['home_announcement.png']

interface Props {
  onShare: () => void
  /** The text, which calls `follow` when a link in it is tapped. */
  children: (follow: (url: string) => void) => ReactNode
}

/** A text of the exchange's, which can be shared, and the way to all the others. */
export const DetailPage = observer(function DetailPage({ onShare, children }: Props) {
  const [link, follow] = useState<string>()
  const stranger = link && strangerAt(link)
  // The phone's back returns to the text, which waits where it was.
  useLayoutEffect(() => {
    if (!link) return
    return askBeforeLeaving(() => {
      follow(undefined)
      return true
    })
  }, [link])
  return (
    <main className="flex h-full flex-col bg-dark01">
      <CommonAppBar
        className="bg-dark01"
        useLargeTitle={false}
        title={stranger}
        titleView={stranger && <HostTitle host={stranger} />}
        backCallback={() => QVNavigator.pop()}
        actions={
          <>
            <AppBarButton aria-label={localized('分享')} onClick={onShare}>
              <Share className="size-24" />
            </AppBarButton>
            <AppBarButton aria-label={localized('公告')} onClick={() => void openNewsPage()}>
              <Announcement className="size-24" />
            </AppBarButton>
          </>
        }
      />
      <div className="relative min-h-0 grow">
        <div className={`h-full ${link ? 'invisible' : ''}`}>{children(follow)}</div>
        {link && (
          <div className="absolute inset-0 flex flex-col">
            <OpenOutside url={link} />
            <div className="min-h-0 grow">
              <WebFrame url={link} title={stranger ?? commonLocalized('web_page')} isStranger={!!stranger} />
            </div>
          </div>
        )}
      </div>
    </main>
  )
})
