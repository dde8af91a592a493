import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openSmallAssetsRecords } from '../../openPages'
import { CheckedText } from '../../widgets/CheckedText'
import { type ExchangeList, SmallAssetsState } from './SmallAssets'

const Records = images['finance_clock_icon.png']
const Close = images['finance_del_icon.png']

interface Props {
  page: SmallAssetsState
}

const Rules = observer(({ page }: Props) => (
  <p className="flex gap-8 rounded-4 bg-dark01 py-8 pl-12 text-12 text-gray02">
    {localized('4小时内只能兑换一次小于最小下单额的资产；单次兑换不可超过10个币种；下线或暂停交易的币种暂不支持兑换。')}
    <button
      type="button"
      aria-label={localized('取消')}
      className="-my-8 grid w-44 shrink-0 place-items-center"
      onClick={() => {
        page.showTips = false
      }}
    >
      <Close className="size-16" />
    </button>
  </p>
))

const Row = observer(({ page, row }: Props & { row: ExchangeList }) => {
  const choice = { current: page.chosenIds.has(row.currencyId), choose: (isOn: boolean) => page.choose(row, isOn) }
  return (
    <div className="relative grid grid-cols-[132px_1fr_1fr] items-center text-14 text-white02 *:first:static *:first:text-14 *:first:text-white02 *:first:after:absolute *:first:after:inset-0">
      <CheckedText choice={choice}>{row.currencyName}</CheckedText>
      <span className="text-right">{StringUtil.convertAsOrigin(row.available)}</span>
      <span className="text-right">{row.qvConvert}</span>
    </div>
  )
})

/** Rather the label breaks than the amount from its coin. */
const Estimate = observer(({ label, amount }: { label: string; amount: string }) => (
  <p className="flex justify-between gap-12 text-left">
    <span className="text-gray02">{label}</span>
    <span className="shrink-0 text-white01">{amount} QV</span>
  </p>
))

async function submit(page: SmallAssetsState): Promise<void> {
  if (!page.chosen.length) {
    CommonToast.show(localized('请选择币种'))
    return
  }
  const isSure = await QVCommonHintDialog.ask({
    title: localized('兑换QV'),
    contentView: (
      <>
        <p className="pb-12">{localized('您确认兑换吗？实际兑换以市场价格为准')}</p>
        <Estimate label={localized('预计兑换')} amount={page.totalConvert} />
        <Estimate label={localized('预计手续费')} amount={page.totalFee} />
      </>
    ),
  })
  if (isSure) await page.convert()
}

const Sum = observer(({ page }: Props) => {
  const all = { current: page.isAllSelect, choose: (isOn: boolean) => page.chooseAll(isOn) }
  return (
    <div className="h-auto! border-dark04 border-t pt-8 text-12 text-gray02">
      <p className="flex flex-wrap items-baseline justify-between gap-x-12 text-12">
        <span>
          {localized('已选择')} <b className="text-14 text-red">{page.chosen.length}</b> {localized('个币种')}
        </span>
        <span>
          {localized('预计兑换')} <b className="text-14 text-red">{page.totalConvert} QV</b>
        </span>
      </p>
      <div className="flex items-center justify-between pt-4 *:first:text-16 *:first:text-white02">
        <CheckedText choice={all}>{localized('全选')}</CheckedText>
        <CommonButton
          className="w-auto min-w-110 px-16"
          disabled={page.attempt.isRunning}
          onClick={() => void submit(page)}
        >
          {localized('兑换QV')}
        </CommonButton>
      </div>
    </div>
  )
})

/** Turns balances that are too small to trade into QV. */
export const FinanceSmallAmountsAssets = page(
  () => new SmallAssetsState(),
  (page) => (
    <CommonPage
      title={localized('小额资产兑换')}
      actions={
        <AppBarButton aria-label={localized('兑换记录')} onClick={() => void openSmallAssetsRecords()}>
          <Records className="size-24" />
        </AppBarButton>
      }
      footer={!!page.exchangeList.value?.length && <Sum page={page} />}
    >
      <LoadedView of={page.exchangeList}>
        {(rows) => (
          <>
            {page.showTips && <Rules page={page} />}
            <p className="grid h-36 grid-cols-[132px_1fr_1fr] items-center text-12 text-dark06 *:not-first:text-right">
              <span>{localized('币种')}</span>
              <span>{localized('可用')}</span>
              <span>{localized('折合QV')}</span>
            </p>
            {rows.map((row) => (
              <Row key={row.currencyId} page={page} row={row} />
            ))}
          </>
        )}
      </LoadedView>
    </CommonPage>
  ),
)
