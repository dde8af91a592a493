import { observer } from 'mobx-react-lite'
import { NavigatorView } from 'platform/Navigator'
import { observed } from 'platform/PageState'
import { CommonOrderFilter } from 'qv_common/dialog/CommonOrderFilter'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { createRoot } from 'react-dom/client'
import '../src/style.css'

interface Order {
  id: number
  market: string
  amount: string
}
const orders = Array.from({ length: 5000 }, (_, id): Order => ({ id, market: 'BTC/USDT', amount: `0.${id}` }))
/** As from the exchange, they come a moment after they were asked for. */
const listOf = (count: number) =>
  new PagedList<Order>(async ({ pageIndex }) => {
    await new Promise((answer) => setTimeout(answer, 100))
    return pageIndex === '1' ? orders.slice(0, count) : []
  })

const Row = observer(({ order: { id, market, amount } }: { order: Order }) => (
  <button type="button" className="block w-full border-dark04 border-b px-16 py-12 text-left active:bg-dark03">
    <div className="flex justify-between text-14 text-white01">
      {market}
      <span className={id % 2 ? 'text-up' : 'text-down'}>{id % 2 ? 'Buy' : 'Sell'}</span>
    </div>
    <dl className="mt-8 grid grid-cols-3 text-12 text-gray02">
      {['Price', 'Amount', 'Filled'].map((name) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd className="text-white02">{amount}</dd>
        </div>
      ))}
    </dl>
  </button>
))

const state = observed({ taps: 0 })
const Orders = observer(({ title, list }: { title: string; list: PagedList<Order> }) => (
  <div className="flex h-full flex-col bg-dark01">
    <CommonAppBar title={title} />
    <div className="flex gap-8 px-16 *:w-0 *:flex-1">
      <CommonButton onClick={() => state.taps++}>Tapped {state.taps}</CommonButton>
      <CommonButton onClick={() => CommonOrderFilter.show()}>Open sheet</CommonButton>
      <CommonButton onClick={() => pushPage('Orders', () => <Orders title="Second" list={listOf(20)} />)}>
        Open page
      </CommonButton>
    </div>
    <div className="min-h-0 grow">
      <PagedListView list={list}>{(order) => <Row key={order.id} order={order} />}</PagedListView>
    </div>
  </div>
))

ThemeManager.changeTheme('dark')
Localized.changeLocale('en')
void pushPage('Orders', () => <Orders title="First" list={listOf(5000)} />)
createRoot(document.getElementById('root') as HTMLElement).render(
  <NavigatorView navigator={QVNavigator} broken={() => 'A page failed'} />,
)
