import { ArrowRightLeft, ChartCandlestick, CircleDollarSign, Gauge, ListPlus, TrendingUp } from 'lucide-react'
import { PageState, page } from 'platform/PageState'
import { openServicePage } from 'qv_common/utils/servicePages'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonCard } from 'qv_common/widgets/CommonCard'
import { localized } from '../../assets/localized'

const steps = [
  {
    icon: ChartCandlestick,
    title: '模拟盘交易',
    content: '模拟盘数据跟随实盘，建议在模拟盘练习和测试。您可以通过切换交易对去切换实盘。',
  },
  { icon: ArrowRightLeft, title: '划转资金', content: '准备开始实盘交易，划转资金到合约账户作为合约交易的保证金。' },
  { icon: Gauge, title: '杠杆与保证金', content: '您可以调整各个合约的杠杆倍数，做到收益与风险的均衡。' },
  {
    icon: ListPlus,
    title: '开仓',
    content: '根据交易策略与使用场景选择最适合您的下单类型，以及选择开仓的数量或者金额。',
  },
  {
    icon: CircleDollarSign,
    title: '平仓',
    content: '根据您的出场策略进行平仓交易，并借由设置止盈/止损价来辅助您的出场策略。您也可以在这里查看更多的',
  },
] as const

class FuturesGuideState extends PageState {
  step = 0

  constructor(private readonly close: () => void) {
    super()
  }

  get isLast(): boolean {
    return this.step === steps.length - 1
  }

  readonly handlerNext = (): void => {
    if (this.isLast) this.close()
    else this.step++
  }
  readonly handlerPrevious = (): void => {
    if (this.step) this.step--
    else this.close()
  }
}

/** Shows a newcomer in five steps how contracts are traded. */
export const FuturesGuideDialog = page(
  ({ close }: { close: () => void }) => new FuturesGuideState(close),
  (page) => {
    const { icon: Icon, title, content } = steps[page.step] ?? steps[0]
    return (
      <CommonCard
        aria-label={localized(title)}
        className="gap-10"
        footer={
          <>
            <CommonButton look="gray" onClick={page.handlerPrevious}>
              {localized(page.step ? '上一步' : '我是老手')}
            </CommonButton>
            <CommonButton onClick={page.handlerNext}>{localized('下一步')}</CommonButton>
          </>
        }
      >
        <p className="flex items-center gap-6 text-14 text-main">
          <TrendingUp className="size-16" />
          {localized('欢迎来到岚石合约')}
        </p>
        <h2 className="font-medium text-24 text-white01">{localized(title)}</h2>
        <p className="min-h-72 text-gray02">
          {localized(content)}
          {page.isLast && (
            <button
              type="button"
              className="relative text-red underline after:absolute after:-inset-8"
              onClick={() => void openServicePage('helpUrl', localized('新手引导'))}
            >
              {localized('新手引导')}
            </button>
          )}
        </p>
        <div className="grid h-150 place-items-center rounded-8 bg-dark03 text-main">
          <Icon
            key={title}
            className="size-72 transition duration-300 starting:translate-x-16 starting:opacity-0"
            strokeWidth={1}
          />
        </div>
        <p className="flex justify-center gap-6" aria-hidden="true">
          {steps.map((step, at) => (
            <i key={step.title} className={`size-6 rounded-3 ${at === page.step ? 'bg-main' : 'bg-dark05'}`} />
          ))}
        </p>
      </CommonCard>
    )
  },
)
