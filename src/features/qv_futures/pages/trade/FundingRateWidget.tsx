import { observer } from 'mobx-react-lite'
import { elapsed } from 'platform/now'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { defaultQVCacheManager as cache } from 'qv_cache_manager/QVCacheManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { localized } from '../../assets/localized'
import { countDown } from '../../model/countDown'

/** The rate as a fraction, and when it is paid next. */
export interface Funding {
  fundingRate: string
  next: number
}

interface Props {
  ask: () => Promise<Funding | undefined>
  /** Under which name the market's last answer is kept, until there is a new one. */
  market: string
  onTap: () => void
}

const minute = 60_000

class FundingRateState extends PageState {
  /** Both are empty until they are known. */
  fundingRate = ''
  next = 0
  countDown = ''
  #askedAt = -Infinity
  #isAsking = false

  constructor(
    private readonly ask: Props['ask'],
    private readonly market: Props['market'],
  ) {
    super()
    const next = cache.getForeverData(`futures_nextCalculateTime${market}`, 0)
    // What has been paid since says nothing of the next time.
    if (next <= Date.now()) return
    this.next = next
    this.fundingRate = cache.getForeverData(`futures_fundingRate${market}`, '')
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => every(1000, () => this.count()),
    )
  }

  private count(): void {
    this.countDown = countDown(this.next, Date.now())
    if (elapsed(this.#askedAt) >= minute || this.countDown === '00:00:00') void this.reload()
  }

  private async reload(): Promise<void> {
    if (this.#isAsking) return
    this.#isAsking = true
    this.#askedAt = Date.now()
    const reply = await this.ask()
    this.#isAsking = false
    if (!reply) return
    this.fundingRate = reply.fundingRate || this.fundingRate
    this.next = reply.next || this.next
    this.countDown = countDown(this.next, Date.now())
    cache.saveForeverData(`futures_fundingRate${this.market}`, this.fundingRate)
    cache.saveForeverData(`futures_nextCalculateTime${this.market}`, this.next)
  }
}

/** What longs pay shorts, and the time until they do. */
export const FundingRateWidget = page(
  ({ ask, market }: Props) => new FundingRateState(ask, market),
  (page, { onTap }) => (
    <button type="button" className="relative ml-auto shrink-0 text-right pressed:opacity-60" onClick={onTap}>
      <span className="block text-10 text-gray01 underline decoration-dashed underline-offset-2">
        {localized('资金费率/倒计时')}
      </span>
      <Rate page={page} />
    </button>
  ),
)

const Rate = observer(({ page }: { page: FundingRateState }) => (
  <span className="block text-12 text-white01 tabular-nums">
    {page.fundingRate ? `${StringUtil.multiplyDecStr(page.fundingRate, '100')}%` : '--'}/
    {page.next ? page.countDown : '--'}
  </span>
))
