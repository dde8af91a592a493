import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { Figure } from 'qv_common/widgets/Figure'
import { localized } from '../../assets/localized'
import {
  type CrossLeverAssets,
  type CrossLeverList,
  type Leverage,
  type PairSide,
  sidesOf,
  totalOf,
} from '../../calls/margin'
import { openCrossLeverDetails, openIsolatedLeverDetails } from '../../openPages'
import { Private } from '../../widgets/Money'
import { FinanceRisk } from './FinanceRisk'

const look = 'block w-full border-dark04 border-b px-16 py-12 text-left active:opacity-60'

const Side = observer(({ side: { coin, total, borrowed } }: { side: PairSide }) => {
  const net = StringUtil.subtractDecStr(total, borrowed)
  return (
    <span className="grid grid-cols-[44px_1fr_1fr_1fr] gap-8 pt-12 text-14 text-white02">
      {coin}
      <Figure label={localized('总资产')}>
        <Private>{total}</Private>
      </Figure>
      <Figure label={localized('已借')}>
        <Private>{borrowed}</Private>
      </Figure>
      <Figure label={localized('净资产')} className="text-right">
        <Private>{StringUtil.greaterThanDecStr(net, '0') ? net : '0'}</Private>
      </Figure>
    </span>
  )
})

/** The isolated account of a pair. */
export const PairRow = observer(({ account }: { account: Leverage }) => {
  const { cShowName: coin, fShowName: quote, leverMultiple, status, repayLeverShow } = account
  const [multiple] = leverMultiple.split('.')
  return (
    <button type="button" className={look} onClick={() => void openIsolatedLeverDetails({ coin, quote, account })}>
      <span className="flex items-center gap-8 font-medium text-16 text-white01">
        {coin} / {quote}
        {multiple && <span className="text-12 text-main">{multiple}X</span>}
        <span className="ml-auto font-normal">
          <FinanceRisk status={String(status)} rate={repayLeverShow} />
        </span>
      </span>
      {sidesOf(account).map((side) => (
        <Side key={side.coin} side={side} />
      ))}
    </button>
  )
})

/** A coin of the cross account. */
export const CrossRow = observer(({ row, account }: { row: CrossLeverList; account?: CrossLeverAssets }) => {
  const total = totalOf(row)
  return (
    <button type="button" className={look} onClick={() => void openCrossLeverDetails({ coin: row.key, account })}>
      <span className="flex items-center justify-between gap-12 text-16 text-white01">
        <span className="flex items-center gap-8 font-medium">
          <CommonIconCoin currencyType={row.key} className="size-20" />
          {row.key}
        </span>
        <Private>{total}</Private>
      </span>
      <span className="block">
        <span className="grid grid-cols-2 gap-x-12 gap-y-8 pt-12 *:even:text-right">
          <Figure label={localized('可用')}>
            <Private>{row.amount}</Private>
          </Figure>
          <Figure label={localized('净资产')}>
            <Private>{StringUtil.subtractDecStr(total, row.loanIn)}</Private>
          </Figure>
          <Figure label={localized('已借')}>
            <Private>{row.loanIn}</Private>
          </Figure>
          <Figure label={localized('利息')}>
            <Private>{row.overdraft}</Private>
          </Figure>
        </span>
      </span>
    </button>
  )
})
