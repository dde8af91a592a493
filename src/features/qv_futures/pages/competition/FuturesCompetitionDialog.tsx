import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { FuturesPrivateWebSocketService } from 'qv_common/websocket/FuturesPrivateWebSocketService'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonCard } from 'qv_common/widgets/CommonCard'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import { localized } from '../../assets/localized'
import { FuturesActivityRemoteService as service } from '../../calls/FuturesActivityRemoteService'
import { openCompetitionPage } from '../../openPages'

interface Props {
  /** When the competition begins, in milliseconds; 0 while that is not known. */
  startTime: number
  /** 0 before it begins, 1 while the user buys a ticket, 2 and 3 when it is over. */
  status: number
  hasTicket: boolean
  periodId?: number
  /** In dollars; "-" while they are not known. */
  ticketPrice?: string
  prizeTotal?: string
  close: () => void
}

type DialogStatus = 'waiting_enter' | 'waiting_begin' | 'waiting_buy' | 'buy_success' | 'end'

/** "30:00:00": hours are not made into days. */
export function timeLeft(until: number, now: number): string {
  const left = Math.max(0, Math.trunc((until - now) / 1000))
  return [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':')
}

export class FuturesCompetitionState extends PageState {
  dialogStatus: DialogStatus
  countDown = ''

  constructor(private readonly props: Props) {
    super()
    const { status, hasTicket } = props
    this.dialogStatus =
      status === 0 ? (hasTicket ? 'waiting_begin' : 'waiting_enter') : status === 1 ? 'waiting_buy' : 'end'
  }

  override initState(): void {
    const count = () => {
      this.countDown = timeLeft(this.props.startTime, Date.now())
    }
    this.own(every(1000, count))
  }

  async buyTicket(): Promise<void> {
    const { periodId = 0, close } = this.props
    if (!(await service.buyTicket())) return close()
    await FuturesPrivateWebSocketService.enterCompetition(periodId)
    this.dialogStatus = 'buy_success'
  }
}

async function learnMore(): Promise<void> {
  const site = await service.rankH5Addr()
  if (site)
    await openCompetitionPage({ url: `${site}/rules?theme=${ThemeManager.style}&lan=${Localized.lanShortName}` })
}

/** How a trading competition stands, and the way in. */
export const FuturesCompetitionDialog = page(
  (props: Props) => new FuturesCompetitionState(props),
  (page, { close, startTime, ticketPrice: price = '-', prizeTotal = '-' }) => {
    const { dialogStatus, countDown } = page
    const time = { '${getCountTime}': countDown }
    const sums = { '${price}': price, '${prize}': prizeTotal }
    const shown = {
      waiting_enter: [
        localized('比赛等待开始，入场中'),
        localized('在此期间你可以购买入场券，但无法在此区域交易', time),
      ],
      waiting_begin: [
        localized(startTime ? '还剩x开始' : '交易竞赛', time),
        localized('您已购买入场资格，在竞技开始前无法进行相关交易。'),
      ],
      waiting_buy: [localized('购买本场入场劵？', sums), localized('赢取个人奖金', sums)],
      buy_success: [
        localized('入场成功！'),
        localized('竞技金已经存入账户，竞技开始后可以在竞技区任意市场交易。', sums),
      ],
      end: [localized('比赛已结束！结算中'), ''],
    }
    const [title, content] = shown[dialogStatus]
    return (
      <CommonCard
        title={title}
        className="items-center gap-12 text-center"
        style={{ backgroundImage: `url("${contractBackground()}")` }}
        footer={<Buttons page={page} close={close} />}
      >
        {content && <p>{content}</p>}
        <button type="button" className="min-h-32 text-main" onClick={() => void learnMore()}>
          {localized('了解更多')}
        </button>
      </CommonCard>
    )
  },
)

const Buttons = observer(({ page, close }: { page: FuturesCompetitionState; close: () => void }) => {
  const isEntering = page.dialogStatus === 'waiting_enter'
  if (!isEntering && page.dialogStatus !== 'waiting_buy')
    return <CommonButton onClick={close}>{localized('知道了')}</CommonButton>
  const goOn = () => {
    if (isEntering) page.dialogStatus = 'waiting_buy'
    else void page.buyTicket()
  }
  return (
    <>
      <CommonButton look="gray" onClick={close}>
        {commonLocalized('cancel')}
      </CommonButton>
      <CommonButton onClick={goOn}>{localized(isEntering ? '购买入场劵' : '确认购买')}</CommonButton>
    </>
  )
})
