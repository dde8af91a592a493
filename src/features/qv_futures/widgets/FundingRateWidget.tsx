import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { localized } from '../common/localized'
import { countDown } from './countDown'

/** The rate as a fraction, and when it is paid next. */
export interface Funding {
  fundingRate: string
  next: number
}

class FundingRateState extends PageState {
  fundingRate = ''
  next = 0
  countDown = '00:00:00'

  constructor(private readonly ask: () => Promise<Funding | undefined>) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => every(60_000, () => this.load()),
    )
    this.whileVisible(
      () => [this.next],
      () => every(1000, () => this.count()),
    )
  }

  private async load(): Promise<void> {
    const reply = await this.ask()
    if (reply) Object.assign(this, reply)
  }

  private count(): void {
    this.countDown = countDown(this.next, Date.now())
  }
}

/** What longs pay shorts, and the time until they do. */
export const FundingRateWidget = page(
  ({ ask }: { ask: () => Promise<Funding | undefined> }) => new FundingRateState(ask),
  (page) => <Line page={page} />,
)

const Line = observer(({ page }: { page: FundingRateState }) => (
  <div className="ml-auto shrink-0 text-right">
    <div className="text-10 text-gray01 underline decoration-dashed underline-offset-2">
      {localized('资金费率/倒计时')}
    </div>
    <div className="text-12 text-white01 tabular-nums">
      {page.fundingRate ? StringUtil.multiplyDecStr(page.fundingRate, '100') : '--'}%/{page.countDown}
    </div>
  </div>
))
