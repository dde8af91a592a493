import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { ExplainedLabel } from 'qv_common/widgets/Figure'
import { PageContent } from 'qv_common/widgets/PageContent'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { FinancePledgeBorrowState } from './FinancePledgeBorrowState'

const Arrow = images['finance_right_arrow_big_icon.png']

interface Props {
  page: FinancePledgeBorrowState
}

/** Nothing opens as long as there is nothing to choose. */
async function choose<T>(options: readonly T[] = [], text: (option: T) => string, chosen?: T): Promise<T | undefined> {
  if (!options.length) return
  const items = options.map((identify) => ({ identify, text: text(identify) }))
  return QVActionDialog.show(items, chosen, { maxHeight: 400 })
}

async function chooseCoin(page: FinancePledgeBorrowState): Promise<void> {
  const names = new Set(page.terms?.borrowCoinList.map(({ coinName }) => coinName))
  const name = await choose([...names], String, page.offer?.coinName)
  if (name) page.chooseCoin(name)
}

async function choosePledge(page: FinancePledgeBorrowState): Promise<void> {
  const coins = page.terms?.pledgeCoinList.filter(({ coinName }) => coinName !== page.offer?.coinName)
  const chosen = coins?.find(({ pledgeCoin }) => pledgeCoin === page.pledge?.pledgeCoin)
  const coin = await choose(coins, ({ coinName }) => coinName, chosen)
  if (coin) page.choosePledge(coin)
}

async function chooseTerm(page: FinancePledgeBorrowState): Promise<void> {
  const offers = page.terms?.borrowCoinList.filter(({ coinName }) => coinName === page.offer?.coinName)
  const chosen = offers?.find(({ borrowCycleId }) => borrowCycleId === page.offer?.borrowCycleId)
  const offer = await choose(offers, ({ pledgeDay }) => pledgeDay, chosen)
  if (offer) page.chooseTerm(offer)
}

const Amounts = observer(({ page }: Props) => {
  const { offer, pledge, quota, available, terms } = page
  const [coin, pledgeCoin] = [offer?.coinName ?? '--', pledge?.coinName ?? '--']
  const isNotLent = !!terms && !quota
  const limit = page.isTooMuch
    ? `${localized('最多可借')} ${page.most}`
    : `${localized('最少可借')} ${quota?.onceMinBorrow ?? '-'}`
  return (
    <>
      <div>
        <CoinAmountField
          title={localized('借款金额')}
          placeholder={localized('请输入金额')}
          controller={page.borrowed}
          decimals={8}
          coin={coin}
          onCoin={() => void chooseCoin(page)}
          onChange={() => page.type('borrowed')}
        />
        <p className="pt-6 text-right text-12 text-red">
          {isNotLent ? localized('该币种不能质押借款', { $pledge: pledgeCoin, $coin: coin }) : `${limit} ${coin}`}
        </p>
      </div>
      <div>
        <CoinAmountField
          title={localized('质押金额')}
          placeholder={localized('请输入金额')}
          controller={page.pledged}
          decimals={8}
          coin={pledgeCoin}
          onCoin={() => void choosePledge(page)}
          onChange={() => page.type('pledged')}
        />
        <p className="pt-6 text-right text-12 text-red">{`${localized('可用')} ${available} ${pledgeCoin}`}</p>
      </div>
    </>
  )
})

const Term = observer(({ page }: Props) => (
  <div>
    <div className="pb-8 text-gray02">
      <ExplainedLabel title={localized('质押期限')} explanation={localized('质押期限说明')}>
        {localized('质押期限（提前还款不罚息）')}
      </ExplainedLabel>
    </div>
    <button
      type="button"
      className="flex h-50 w-full items-center justify-between rounded-3 bg-dark03 px-10 text-white01 pressed:opacity-60"
      onClick={() => void chooseTerm(page)}
    >
      {page.offer?.pledgeDay ?? '--'} {localized('天')}
      <Arrow className="size-16 text-gray02" />
    </button>
  </div>
))

const rateNames = {
  initialPledgeRate: ['初始质押率', '初始质押率说明'],
  forceRepayNotifyRate: ['预警质押率', '预警质押率说明'],
  forceRepayPledgeRate: ['平仓质押率', '平仓质押率说明'],
} as const

const RateRow = observer(({ page, kind }: Props & { kind: keyof typeof rateNames }) => {
  const rate = page.rates?.[kind] ?? '--'
  const [name, explanation] = rateNames[kind]
  const values = { $coin: page.pledge?.coinName.toUpperCase() ?? '--', $rate: rate }
  return (
    <LabelRow label={<ExplainedLabel explanation={localized(explanation, values)}>{localized(name)}</ExplainedLabel>}>
      {rate}
    </LabelRow>
  )
})

/** Borrows a coin against another one. */
export const FinancePledgeBorrow = page(
  (props: ConstructorParameters<typeof FinancePledgeBorrowState>[0]) => new FinancePledgeBorrowState(props),
  (page) => (
    <div className="flex h-full flex-col">
      <PageContent
        className="gap-16 pt-16 text-14"
        footer={
          <CommonButton disabled={!page.canSubmit} onClick={() => void page.submit()}>
            {localized('质押借币')}
          </CommonButton>
        }
      >
        <Amounts page={page} />
        <RateRow page={page} kind="initialPledgeRate" />
        <Term page={page} />
        <LabelRow label={localized('小时利率')}>{page.offer?.hourRate ?? '--'}</LabelRow>
        <LabelRow
          label={<ExplainedLabel explanation={localized('到期利息说明')}>{localized('到期利息')}</ExplainedLabel>}
        >
          {`${page.interest} ${page.offer?.coinName.toUpperCase() ?? '--'}`}
        </LabelRow>
        <RateRow page={page} kind="forceRepayNotifyRate" />
        <RateRow page={page} kind="forceRepayPledgeRate" />
        <section className="text-12 text-gray02 leading-normal">
          <h2 className="pb-4 font-medium">{localized('温馨提示')}</h2>
          <p>• {localized('借入成功即计已借入一小时，之后每个整点计一小时')}</p>
          <p>• {localized('由于市场价格实时变动，实际到帐的借入数量以市场实时价格为准')}</p>
        </section>
      </PageContent>
    </div>
  ),
)
