import { observer } from 'mobx-react-lite'
import { showQVEActionDialog } from 'qv_common/navigator/QVNavigator'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { localized } from '../../assets/localized'
import type { inbox } from '../../stores/Inbox'

interface Props {
  own: ReturnType<typeof inbox>
  close: () => void
}

const QVNoticeActionDialog = observer(({ own, close }: Props) => {
  const after = (act: () => Promise<void>) => () => void act().finally(close)
  return (
    <section
      aria-label={localized('更多')}
      className="flex w-full gap-12 self-end rounded-t-12 border-dark04 border-t bg-dark02 px-16 pt-20 pb-[max(20px,var(--foot))] *:w-0 *:flex-1"
    >
      <CommonButton look="gray" onClick={after(() => own.setAllRead())}>
        {localized('全部已读')}
      </CommonButton>
      <CommonButton onClick={after(() => own.clearAllData())}>{localized('清除全部')}</CommonButton>
    </section>
  )
})

/** What can be done with all notices at once. */
export const showNoticeActions = (own: Props['own']) =>
  showQVEActionDialog('QVNoticeActionDialog', (close) => <QVNoticeActionDialog own={own} close={close} />, {
    barrierColor: 'transparent',
  })
