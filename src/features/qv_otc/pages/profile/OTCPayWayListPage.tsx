import { PageState, page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { ListRow } from 'qv_common/widgets/ListRow'
import { localized } from '../../assets/localized'
import type { QVOtcPayWay } from '../../calls/accounts'
import { openPaymentSetPage } from '../../openPages'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { payWayName, payWays, payWaysFor } from '../../stores/QVOtcPayWayStore'
import { PayWayIcon } from '../../widgets/PayWayIcon'

interface Props {
  /** The user ticks one or several; otherwise a tap leads to a new account of that pay way. */
  isChoice?: boolean
  /** Its usual pay ways come first; without it those of the market's fiat. */
  fiat?: string
  /** Gets what was ticked, or the pay way of which there is a new account now. */
  close: (payWays?: readonly QVOtcPayWay[]) => void
}

export class OTCPayWayListPageState extends PageState {
  chosen: readonly QVOtcPayWay[] = []
  failed = false

  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    this.failed = !(await payWays.load())
  }

  get items(): readonly QVOtcPayWay[] {
    return payWaysFor(this.props.fiat ?? otcFilter.currency?.showName)
  }

  /** What is ticked stays so. */
  tick(payWay: QVOtcPayWay): void {
    if (!this.chosen.includes(payWay)) this.chosen = [...this.chosen, payWay]
  }

  async add(payWay: QVOtcPayWay): Promise<void> {
    if (await openPaymentSetPage({ payWay })) this.props.close([payWay])
  }
}

/** The ways to pay that the exchange knows. */
export const OTCPayWayListPage = page(
  (props: Props) => new OTCPayWayListPageState(props),
  (page, { isChoice, close }) => (
    <CommonPage
      title={localized('选择收款方式')}
      useLargeTitle={false}
      centerTitle
      footer={isChoice && <CommonButton onClick={() => close(page.chosen)}>{localized('确定')}</CommonButton>}
    >
      {page.items.map((payWay) => {
        const name = payWayName(payWay)
        return (
          <ListRow
            key={payWay.accountType}
            title={
              <span className="flex items-center gap-10">
                <PayWayIcon type={payWay.accountType} className="size-20" /> {name}
              </span>
            }
            chosen={isChoice && page.chosen.includes(payWay)}
            onTap={() => (isChoice ? page.tick(payWay) : page.add(payWay))}
          />
        )
      })}
      {!page.items.length &&
        (page.failed ? <CommonStatusView status="networkError" onRetry={page.load} /> : <LoadingView />)}
    </CommonPage>
  ),
)
