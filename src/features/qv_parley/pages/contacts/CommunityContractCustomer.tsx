import { observer } from 'mobx-react-lite'
import { watchLifecycle } from 'platform/lifecycle'
import { page } from 'platform/PageState'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import type { CommunityContractUserItem } from '../../model/CommunityContractUserItem'
import { ContractWidget } from '../../widgets/ContractWidget'
import { EngineList } from './EngineList'

/** Which customers are shown, in the menu's order, with the engine's mark for them. */
const modes = {
  all: ['全部客户'],
  noConvert: ['未转化', '0'],
  converted: ['已转化', '1'],
} as const
type CustomerMode = keyof typeof modes

export class CustomerState extends EngineList<CommunityContractUserItem> {
  customerMode: CustomerMode = 'all'

  constructor() {
    super(ChatMethodChannelUtils.getCustomerRosterList, 'didRosterChange')
  }

  override initState(): void {
    super.initState()
    // They may have been won meanwhile.
    this.own(watchLifecycle((state) => state === 'resumed' && this.load()))
  }

  get customers(): readonly CommunityContractUserItem[] | undefined {
    const [, mark] = modes[this.customerMode]
    return mark ? this.mine.value?.filter(({ converStatus }) => converStatus === mark) : this.mine.value
  }

  readonly chooseMode = async (button: Element): Promise<void> => {
    const { left, bottom } = button.getBoundingClientRect()
    const chosen = await showQVEDialog<CustomerMode>(
      'CustomerMode',
      (close) => <ModeMenu left={left} top={bottom} onChoice={close} />,
      { barrierColor: 'transparent' },
    )
    if (chosen) this.customerMode = chosen
  }
}

interface MenuProps {
  left: number
  top: number
  onChoice: (mode: CustomerMode) => void
}

const ModeMenu = observer(({ onChoice, ...place }: MenuProps) => (
  <div className="absolute min-w-170 rounded-4 bg-dark03 py-8 shadow-lg" style={place}>
    {Object.entries(modes).map(([mode, [text]]) => (
      <button
        key={mode}
        type="button"
        className="flex min-h-44 w-full items-center px-15 text-left text-14 text-white02 active:bg-dark04 active:opacity-100"
        onClick={() => onChoice(mode as CustomerMode)}
      >
        {localized(text)}
      </button>
    ))}
  </div>
))

const Down = images['icon_customer_down_arrow.png']
const noteOf = ({ converStatus }: CommunityContractUserItem) => localized(converStatus === '1' ? '已转化' : '未转化')

/** Those whom the user serves. */
export const CommunityContractCustomer = page(
  (_: object) => new CustomerState(),
  ({ mine, customers, customerMode, chooseMode, load }) => (
    <div className="flex h-full flex-col">
      <button
        type="button"
        className="flex h-44 shrink-0 items-center gap-5 self-start px-15 text-12 text-gray02"
        onClick={({ currentTarget }) => void chooseMode(currentTarget)}
      >
        {localized(modes[customerMode][0])}
        <Down className="size-16" />
      </button>
      <div className="min-h-0 flex-1">
        <CommonStateView
          data={customers}
          failed={mine.failed}
          onRetry={load}
          signedOut="noData"
          emptyText={localized('no_contacts_added')}
        >
          {(rows) => <ContractWidget data={rows} version={mine.version} note={noteOf} />}
        </CommonStateView>
      </div>
    </div>
  ),
)
