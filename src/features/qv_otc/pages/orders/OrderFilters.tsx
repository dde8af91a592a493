import { observer } from 'mobx-react-lite'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { useState } from 'react'
import { localized } from '../../assets/localized'
import { statusName } from '../../model/QVOtcOrderDetail'
import { ChoiceGrid } from '../../widgets/ChoiceGrid'
import { DropPanel, DropTitle } from '../../widgets/DropPanel'
import type { OrderList } from './OrderList'
import type { OTCOrderHomePageState } from './OTCOrderHomePage'

interface Props {
  page: OTCOrderHomePageState
  orders: OrderList
}

interface PanelProps extends Props {
  close: () => void
}

/** The orders of one market, or of one status. */
export const OrderFilters = observer(function OrderFilters(props: Props) {
  const [open, setOpen] = useState<'market' | 'status'>()
  const { page, orders } = props
  const { coin, fiat } = orders.filter
  const turn = (panel: typeof open) => setOpen(panel === open ? undefined : panel)
  const close = () => setOpen(undefined)
  const openMarkets = async () => {
    await page.loadMarkets({ showLoading: true })
    if (page.fiats.length) turn('market')
    else CommonToast.show(localized('advertising.not_found_trans_pair'))
  }
  return (
    <div className="relative z-1 flex shrink-0 gap-24 border-dark04 border-b px-16">
      <DropTitle isOpen={open === 'market'} isSet={coin !== ''} onClick={openMarkets}>
        {coin ? `${coin}/${fiat}` : localized('home.order_all_coin')}
      </DropTitle>
      <DropTitle isOpen={open === 'status'} isSet={orders.filter.status !== -1} onClick={() => turn('status')}>
        {localized('order.order_type')}
      </DropTitle>
      {open === 'market' && <MarketPanel {...props} close={close} />}
      {open === 'status' && <StatusPanel {...props} close={close} />}
    </div>
  )
})

/** Their codes; -1 for all. */
const statuses = [-1, 5, 0, 1, 2, 3, 4, 6, 7]

const StatusPanel = observer(function StatusPanel({ orders, close }: PanelProps) {
  const [status, setStatus] = useState(orders.filter.status)
  const confirm = () => {
    close()
    void orders.choose({ status })
  }
  return (
    <DropPanel onClose={close} onReset={() => setStatus(-1)} onConfirm={confirm}>
      <ChoiceGrid
        options={statuses.map((value) => ({ value, name: statusName(value) }))}
        chosen={status}
        onChoice={setStatus}
      />
    </DropPanel>
  )
})

const MarketPanel = observer(function MarketPanel({ page, orders, close }: PanelProps) {
  const { coins, fiats } = page
  const [coin, setCoin] = useState(orders.filter.coin)
  const [first = ''] = fiats
  const [fiat, setFiat] = useState(fiats.includes(orders.filter.fiat) ? orders.filter.fiat : first)
  const reset = () => {
    setCoin('')
    setFiat(first)
  }
  const confirm = () => {
    close()
    void orders.choose({ coin, fiat })
  }
  return (
    <DropPanel onClose={close} onReset={reset} onConfirm={confirm}>
      <h3 className="font-medium text-16">{localized('home.filter_digital_currency_title')}</h3>
      <ChoiceGrid
        options={['', ...coins].map((value) => ({ value, name: value || localized('home.order_all_coin') }))}
        chosen={coin}
        onChoice={setCoin}
      />
      <h3 className="mt-8 font-medium text-16">{localized('home.filter_curreny_title')}</h3>
      <ChoiceGrid options={fiats.map((value) => ({ value, name: value }))} chosen={fiat} onChoice={setFiat} />
    </DropPanel>
  )
})
