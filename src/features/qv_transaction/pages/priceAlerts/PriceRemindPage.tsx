import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { images as commonImages } from 'qv_common/assets/images'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { signedIn } from 'qv_common/utils/signedIn'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { Live } from 'qv_common/websocket/Live'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import type { MarketPrice } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { createReminder, type PriceReminderInfo, requestMarketReminders } from '../../calls/priceAlerts'
import { openRemindRecordPage } from '../../openPages'
import { REMIND_FRE, REMIND_TYPE } from './choices'
import { Direction, RemindRecordList } from './RemindRecordList'
import { SelectRemindDialog } from './SelectRemindDialog'

interface Market {
  currency: string
  exchange: string
}

export class PriceRemindPageState extends BasePageState {
  readonly routeName = 'PriceRemindPage'
  readonly priceController = new TextController()
  frequency = 0
  noticeType = 1
  /** Whether the price must rise to reach what is typed, as it stood at the last keystroke. */
  isPriceUp?: boolean = undefined
  readonly marketName: string
  /** The user's alerts for this market. */
  readonly reminders = new Live<readonly PriceReminderInfo[]>({ ask: () => requestMarketReminders(this.marketName) })
  readonly #symbol: string

  constructor({ currency, exchange }: Market) {
    super()
    this.marketName = `${currency}/${exchange}`.toUpperCase()
    this.#symbol = spotSymbol(currency, exchange)
  }

  get ticker(): MarketPrice {
    return spotPrices().of(this.#symbol)
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => spotPrices().follow({ symbols: [this.#symbol] }),
    )
    this.whileVisible(
      () => [QVUserInfoManager.sharedInstance.isLogin && (!this.reminders.value || this.reminders.isLost)],
      (isWanted) => (isWanted ? untilDone(3000, () => this.reminders.load()) : undefined),
    )
    this.own(
      reaction(
        () => this.priceController.text,
        (text) => this.compare(text),
      ),
    )
  }

  private compare(text: string): void {
    const { last } = this.ticker
    if (!text) this.isPriceUp = undefined
    else if (StringUtil.isNum(text) && StringUtil.isNum(last)) this.isPriceUp = StringUtil.greaterThanDecStr(text, last)
  }

  /** Whether the price is one to be told of is for the exchange to say. */
  readonly create = signedIn(async (): Promise<void> => {
    const { marketName, frequency, noticeType, isPriceUp } = this
    const warnPrice = this.priceController.text
    const isDone = await createReminder({
      marketName,
      warnPrice,
      noticeType: String(noticeType),
      dir: isPriceUp === undefined ? undefined : String(Number(isPriceUp)),
      frequency: String(frequency),
    })
    if (isDone === false) return
    if (isDone) {
      CommonToast.show(localized('创建成功'), { toastType: 'success' })
      if (this.priceController.text === warnPrice) this.priceController.text = ''
    } else CommonToast.show(localized('未收到答复，提醒可能已创建，请先查看下方列表'), { duration: 4000 })
    this.reminders.change()
    await this.reminders.load()
  })

  async chooseFrequency(): Promise<void> {
    const choice = { title: localized('提醒频率'), options: REMIND_FRE.options(), selected: this.frequency }
    this.frequency = (await SelectRemindDialog.show(choice)) ?? this.frequency
  }

  async chooseNoticeType(): Promise<void> {
    const choice = { title: localized('提醒方式'), options: REMIND_TYPE.options(), selected: this.noticeType }
    this.noticeType = (await SelectRemindDialog.show(choice)) ?? this.noticeType
  }

  /** Some may be deleted there. */
  async showAll(): Promise<void> {
    await openRemindRecordPage()
    this.reminders.change()
    await this.reminders.load()
  }
}

const Records = images['icon_record.png']

/** The exchange shall tell the user when a market reaches a price. */
export const PriceRemindPage = page(
  (market: Market) => new PriceRemindPageState(market),
  (page) => (
    <CommonPage
      title={`${page.marketName} ${localized('价格提醒')}`}
      useLargeTitle={false}
      centerTitle
      actions={
        <AppBarButton aria-label={localized('所有提醒')} onClick={() => void page.showAll()}>
          <Records className="size-24" strokeWidth={1.5} />
        </AppBarButton>
      }
      onSubmit={page.create}
    >
      <MarketDataView ticker={page.ticker} />
      <CommonTextField title={localized('提醒价格')} controller={page.priceController}>
        {page.isPriceUp !== undefined && <Direction isUp={page.isPriceUp} className="mr-10" />}
      </CommonTextField>
      <Choice
        title={localized('提醒频率')}
        value={REMIND_FRE.text(page.frequency)}
        onTap={() => void page.chooseFrequency()}
      />
      <Choice
        title={localized('提醒方式')}
        value={REMIND_TYPE.text(page.noticeType)}
        onTap={() => void page.chooseNoticeType()}
      />
      <SubmitButton>{localized('创建提醒')}</SubmitButton>
      <h2 className="mt-24 border-dark04 border-b pb-12 text-16 text-white02">
        {localized('当前提醒')} ({page.reminders.value?.length ?? '--'}/10)
      </h2>
      <RemindRecordList reminders={page.reminders} />
      <OfflineNote isOffline={spotPrices().isLost} />
    </CommonPage>
  ),
)

const MarketDataView = observer(({ ticker: { last, lastRmb, riseRate } }: { ticker: MarketPrice }) => (
  <section className="py-16 text-center">
    <div className="text-28 text-white02">{last}</div>
    <div className="flex justify-center gap-8 text-14 text-gray02">
      ¥{lastRmb}
      <span className={StringUtil.isRise(riseRate) === false ? 'text-down' : 'text-up'}>
        {StringUtil.formatRiseRate(riseRate)}
      </span>
    </div>
  </section>
))

const Right = commonImages['icon_right_arrow_big.png']

const Choice = observer(({ title, value, onTap }: { title: string; value: string; onTap: () => void }) => (
  <button type="button" className="text-left active:opacity-60" onClick={onTap}>
    <span className="flex min-h-40 items-center font-medium text-14 text-gray02">{title}</span>
    <span className="flex h-50 items-center justify-between rounded-4 bg-dark03 px-10 text-16 text-white02">
      {value}
      <Right className="size-16 text-gray02" />
    </span>
  </button>
))
