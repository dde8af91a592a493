import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { QvFuturesProvider } from '../../stores/QvFuturesProvider'
import type { ContractFamily } from './ContractFamily'
import type { QVFuturesMarket } from './QVFuturesMarket'
import { QVFuturesPage } from './QVFuturesPage'

interface Props {
  family: ContractFamily
}

class ContractPageState extends PageState {
  market?: QVFuturesMarket = undefined

  constructor(private readonly props: Props) {
    super()
  }

  /** On the very first start the page is there before the markets are. */
  override initState(): void {
    const loaded = () => QvFuturesProvider.shareInstance.loadedTables
    this.own(reaction(loaded, () => void (this.market ?? this.open()), { fireImmediately: true }))
  }

  private async open(): Promise<void> {
    this.market = (await this.props.family.open()) ?? this.market
  }
}

/** A contract trading page, on the market that it was left with. */
export const ContractPage = page(
  (props: Props) => new ContractPageState(props),
  ({ market }) => {
    const { hasFailed, retry } = QvFuturesProvider.shareInstance.loading
    if (market) return <QVFuturesPage market={market} />
    return hasFailed ? <CommonStatusView status="networkError" onRetry={retry} /> : <LoadingView />
  },
)
