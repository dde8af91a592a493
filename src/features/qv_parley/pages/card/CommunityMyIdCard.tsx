import { observer } from 'mobx-react-lite'
import { useLongPress } from 'platform/longPress'
import { page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { QrCode } from 'qv_common/widgets/QrCode'
import { useRef } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { ChatAvatar } from '../../widgets/ChatAvatar'
import { CommunityMyIdCardState } from './CommunityMyIdCardState'

const More = images['icon_title_more_line.png']

/** The user's card: who scans it can add them as a friend. */
export const CommunityMyIdCard = page(
  (_: object) => new CommunityMyIdCardState(),
  (page) => <IdCard page={page} />,
)

const IdCard = observer(function IdCard({ page }: { page: CommunityMyIdCardState }) {
  const code = useRef<HTMLDivElement>(null)
  const showMenu = async () => {
    const chosen = await QVActionDialog.show([
      { identify: 'avatar', text: localized('修改头像框') },
      { identify: 'save', text: localized('保存图片') },
    ])
    if (chosen === 'avatar') page.changeAvatar()
    if (chosen === 'save') await page.shotAndSave(code.current)
  }
  const longPress = useLongPress(() => void showMenu())
  const { userInfo, labelName, ownedMedalList, qrUrl } = page
  return (
    <CommonPage
      title={localized('我的名片')}
      actions={
        <AppBarButton aria-label={localized('更多')} onClick={showMenu}>
          <More className="size-24" />
        </AppBarButton>
      }
    >
      <article className="flex min-h-440 flex-col rounded-8 bg-dark04 p-20">
        <header className="flex items-center gap-12">
          <ChatAvatar avatar={userInfo.headUrl ?? ''} icon="user_image.png" medal={page.medal} className="size-59" />
          <h2 className="min-w-0 truncate text-16 text-white02">{userInfo.nickName}</h2>
          {labelName && (
            <span className="shrink-0 rounded-2 bg-main px-6 text-12 text-label leading-18">{labelName}</span>
          )}
        </header>
        {ownedMedalList.length > 0 && (
          <div className="mt-12 flex gap-10 overflow-x-auto [scrollbar-width:none]">
            {ownedMedalList.map(({ userTypeIndex, medalUrl }) => (
              <CommonImage key={userTypeIndex} src={medalUrl} className="size-22 shrink-0" />
            ))}
          </div>
        )}
        <div
          ref={code}
          className="relative mx-auto mt-24 grid size-200 select-none place-items-center bg-[#fff] p-8 [-webkit-touch-callout:none]"
          {...longPress}
        >
          {qrUrl && <QrCode text={qrUrl} isCovered className="size-full" />}
          {qrUrl && userInfo.headUrl && (
            <CommonImage
              src={userInfo.headUrl}
              className="absolute inset-0 m-auto size-36 rounded-4 border-2 border-[#fff] object-cover"
            />
          )}
        </div>
        <p className="mt-24 text-pretty text-center text-13 text-gray02">
          {localized('使用岚石扫描上方二维码，添加好友')}
        </p>
      </article>
    </CommonPage>
  )
})
