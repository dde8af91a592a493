import { observer } from 'mobx-react-lite'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import type { ReactNode } from 'react'
import { openNewsPage } from '../../openPages'
import { images } from './assets/images'
import { localized } from './assets/localized'

const Share = images['title_share_grey.png']
const Announcement = images['home_announcement.png']

interface Props {
  onShare: () => void
  children: ReactNode
}

/** A text of the exchange's, which can be shared, and the way to all the others. */
export const DetailPage = observer(({ onShare, children }: Props) => (
  <main className="flex h-full flex-col bg-dark01">
    <CommonAppBar
      className="bg-dark01"
      useLargeTitle={false}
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
    <div className="min-h-0 grow">{children}</div>
  </main>
))
