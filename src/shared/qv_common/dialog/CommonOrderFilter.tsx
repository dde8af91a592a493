import { subDays } from 'date-fns'
import { observer } from 'mobx-react-lite'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { type ReactNode, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { showQVEActionDialog } from '../navigator/QVNavigator'
import { CommonButton } from '../widgets/CommonButton'
import { CommonSheet } from '../widgets/CommonSheet'
import { DatePicker } from './DatePicker'
import {
  type CoinChoice,
  type FilterDayModel,
  type FilterTypeModel,
  OrderFilterChoice,
  type OrderFilterModel,
} from './OrderFilterModel'

const Arrow = images['icon_right_arrow_big.png']

/** Whose coins the search offers. */
type SearchCoinType = 'spot' | 'cross' | 'isolated'

export interface FilterOptions {
  orderSearchTypeList?: readonly FilterTypeModel[]
  searchCoinType?: SearchCoinType
  orderFilterDayTypeList?: readonly FilterDayModel[]
  /** Lets the user pick a coin on a page of the caller's. */
  selectCoinCallBackFn?: () => Promise<CoinChoice | undefined>
  isShowSearchCoin?: boolean
}

export const CommonOrderFilter = {
  /** Ends with the filter chosen, or with nothing. Hand the filter in force back in, and the sheet shows it. */
  show: (filter?: Partial<OrderFilterModel>, options: FilterOptions = {}) =>
    showQVEActionDialog<OrderFilterModel>('CommonOrderFilter', (close) => (
      <FilterSheet filter={filter} options={options} onDone={close} />
    )),
}

async function searchCoin(type: SearchCoinType): Promise<CoinChoice | undefined> {
  const found = (await QVModuleService.pushPage('qv_finance', `${type}Search`, { isOrderSearch: true })) as
    | (CoinChoice & { coinName?: string })
    | undefined
  return found && (type === 'isolated' ? found : { cShowName: found.coinName })
}

async function pickDate(choice: OrderFilterChoice, end: 'start' | 'end'): Promise<void> {
  const now = new Date()
  const day = await DatePicker.showDatePicker({
    currentTime: new Date(choice[`${end}TimeStamp`]),
    maxTime: now,
    minTime: subDays(now, 90),
    title: commonLocalized(`${end}_time`),
  })
  if (day) choice.pickDate(end, day)
}

interface SheetProps {
  filter?: Partial<OrderFilterModel>
  options: FilterOptions
  onDone: (filter?: OrderFilterModel) => void
}

const FilterSheet = observer(function FilterSheet({ filter, options, onDone }: SheetProps) {
  const { orderFilterDayTypeList, orderSearchTypeList, searchCoinType = 'spot', isShowSearchCoin = true } = options
  const begin = (from?: Partial<OrderFilterModel>) =>
    new OrderFilterChoice(from, orderFilterDayTypeList, orderSearchTypeList)
  const [choice, setChoice] = useState(() => begin(filter))
  const selectCoin = async () => {
    const coin = await (options.selectCoinCallBackFn?.() ?? searchCoin(searchCoinType))
    if (coin) choice.coin = { cShowName: coin.cShowName, fShowName: coin.fShowName }
  }
  return (
    <CommonSheet
      title={commonLocalized('the_order_selection')}
      onClose={() => onDone()}
      className="gap-24"
      footer={
        <>
          <CommonButton look="gray" onClick={() => setChoice(begin())}>
            {commonLocalized('reset')}
          </CommonButton>
          <CommonButton onClick={() => onDone(choice.result)}>{commonLocalized('complete')}</CommonButton>
        </>
      }
    >
      <Section title={commonLocalized('date')}>
        <div className="mb-12 flex items-center gap-8 text-gray02 text-16">
          <DateButton choice={choice} end="start" />/
          <DateButton choice={choice} end="end" />
        </div>
        <Chips
          options={choice.days.map((day) => ({ name: day.title, chosen: day === choice.day, value: day }))}
          onChoice={(day) => choice.chooseDay(day)}
        />
      </Section>
      {isShowSearchCoin && (
        <Section title={commonLocalized('coin')}>
          <button
            type="button"
            className="flex h-44 w-full items-center justify-between rounded-4 bg-dark03 px-16 text-16 text-white01"
            onClick={selectCoin}
          >
            {choice.coinName}
            <Arrow className="size-16 text-gray02" />
          </button>
        </Section>
      )}
      {choice.types.length > 0 && (
        <Section title={commonLocalized('type')}>
          <Chips
            options={choice.types.map((type) => ({ name: type.name, chosen: type === choice.type, value: type }))}
            onChoice={(type) => {
              choice.type = type
            }}
          />
        </Section>
      )}
    </CommonSheet>
  )
})

const Section = observer(({ title, children }: { title: string; children: ReactNode }) => (
  <div>
    <h3 className="mb-16 border-dark04 border-b pb-10 text-14 text-gray02">{title}</h3>
    {children}
  </div>
))

const DateButton = observer(({ choice, end }: { choice: OrderFilterChoice; end: 'start' | 'end' }) => (
  <button
    type="button"
    aria-label={`${commonLocalized(`${end}_time`)} ${choice[`${end}Time`]}`}
    disabled={!choice.day.isEditable}
    className="h-44 flex-1 rounded-4 bg-dark03 text-16 text-white01 disabled:text-gray02"
    onClick={() => pickDate(choice, end)}
  >
    {choice[`${end}Time`]}
  </button>
))

interface ChipsProps<T> {
  options: { name: string; chosen: boolean; value: T }[]
  onChoice: (value: T) => void
}

/** One of a few, over as many lines as they need. */
const Chips = observer(<T,>({ options, onChoice }: ChipsProps<T>) => (
  <div className="-my-4 flex flex-wrap gap-x-12">
    {options.map(({ name, chosen, value }) => (
      <button key={name} type="button" aria-pressed={chosen} className="h-40" onClick={() => onChoice(value)}>
        <span
          className={`block rounded-4 px-10 py-6 text-14 ${chosen ? 'bg-dark05 text-white01' : 'bg-dark03 text-gray02'}`}
        >
          {name}
        </span>
      </button>
    ))}
  </div>
))
