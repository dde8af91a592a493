import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonSearchPage } from 'qv_common/widgets/CommonSearchPage'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { RowList } from 'qv_common/widgets/RowList'
import { TextController } from 'qv_common/widgets/TextController'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { CoinRow } from '../../widgets/CoinRow'

/** Or a pair. The note stands under the amount; the results of a search may have another one. */
export type CoinOffer = readonly [coin: string, amount: string, note?: string, foundNote?: string]

export interface CoinSearchProps {
  /** What the coin is for. */
  title?: string
  /** Or a request that ends with them, or with nothing on a failure. */
  coins: readonly CoinOffer[] | (() => Promise<readonly CoinOffer[] | undefined>)
  /** Whether the last answer holds only what the user has. */
  isPart?: () => boolean
  /** Offers all of them as one choice, which is ''. */
  hasAll?: boolean
  /** Says why a coin can't be taken, and is true then. */
  refuses?: (coin: string) => boolean
  /** Leads to the page where fiat money is paid in or out. */
  onFiat?: () => void
  close: (coin?: string) => void
}

class FinanceCoinSearchState extends PageState {
  readonly input = new TextController()
  coins?: readonly CoinOffer[] = undefined
  failed = false
  isPart = false

  constructor(private readonly props: CoinSearchProps) {
    super()
  }

  override initState(): void {
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    const { coins, isPart } = this.props
    this.failed = false
    this.coins = typeof coins === 'function' ? await coins() : coins
    this.failed = !this.coins
    this.isPart = !!this.coins && !!isPart?.()
  }

  get found(): readonly CoinOffer[] | undefined {
    const wanted = this.input.text.trim().toUpperCase()
    return this.coins?.filter(([coin]) => coin.toUpperCase().includes(wanted))
  }
}

const Arrow = images['finance_right_arrow_big_icon.png']

const heading = 'flex h-38 shrink-0 items-center px-16 font-medium text-16 text-gray02'

const FiatRow = observer(({ onTap }: { onTap: () => void }) => (
  <section className="shrink-0">
    <h2 className={heading}>{localized('法币')}</h2>
    <button
      type="button"
      className="mx-16 mb-8 flex h-50 w-[calc(100%-32px)] items-center justify-between rounded-4 bg-dark03 px-12 text-left text-12 text-gray02 pressed:opacity-60"
      onClick={onTap}
    >
      <span>
        <span className="block text-16 text-white02">RMB</span>
        {localized('人民币')}
      </span>
      <Arrow className="size-16" />
    </button>
  </section>
))

/** Picks one of some coins, by the list or by a part of its code. */
export const FinanceCoinSearch = page(
  (props: CoinSearchProps) => new FinanceCoinSearchState(props),
  ({ input, found, failed, isPart, load }, { title, hasAll, refuses, onFiat, close }) => {
    const list = (
      <>
        <CommonStateView data={found} failed={failed} onRetry={load} emptyText={commonLocalized('no_matches')}>
          {(coins) => (
            <RowList className="min-h-0 flex-1" data={coins}>
              {([coin, amount, note, foundNote = note]) => (
                <CoinRow
                  key={coin}
                  coin={coin}
                  value={amount}
                  note={input.text.trim() ? foundNote : note}
                  onTap={() => refuses?.(coin) || close(coin)}
                />
              )}
            </RowList>
          )}
        </CommonStateView>
        {isPart && <CommonStatusView status="networkError" onRetry={load} className="shrink-0 pt-24" />}
      </>
    )
    return (
      <CommonSearchPage
        controller={input}
        hintText={localized('搜索币种')}
        results={<div className="flex h-full flex-col">{list}</div>}
      >
        <div className="flex h-full flex-col">
          {title && <h1 className="px-16 py-8 font-medium text-18">{title}</h1>}
          {onFiat && <FiatRow onTap={onFiat} />}
          <h2 className={`${heading} border-dark04 border-b`}>{localized('币种列表')}</h2>
          {hasAll && found && (
            <button
              type="button"
              className="h-54 w-full shrink-0 px-16 text-left text-16 text-white02 pressed:opacity-60"
              onClick={() => close('')}
            >
              {commonLocalized('all')}
            </button>
          )}
          {list}
        </div>
      </CommonSearchPage>
    )
  },
)
