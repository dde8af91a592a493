import { observer } from 'mobx-react-lite'
import { observed } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import type { QVDepthModel, QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { QVHandicapView } from 'qv_trade_base/widgets/QVHandicapView'
import { QVTransactionInput } from 'qv_trade_base/widgets/QVTransactionInput'
import { createRoot } from 'react-dom/client'
import '../src/style.css'

const sideCount = 20
const levels = (sign: number): QVHandicapItemModel[] =>
  Array.from({ length: sideCount }, (_, i) => ({
    price: +(25000 + Math.random() * 50 + sign * i).toFixed(2),
    amount: +(Math.random() * 5).toFixed(4),
  }))
/** Every price and amount differs from one book to the next. */
const books: QVDepthModel[] = Array.from({ length: 60 }, () => ({
  asks: levels(1),
  bids: levels(-1),
  currentPrice: (25000 + Math.random() * 50).toFixed(2),
}))

const state = observed({ depth: books[0] as QVDepthModel, amount: new TextController() })
const Book = observer(() => (
  <QVHandicapView
    {...state.depth}
    price={state.depth.currentPrice}
    currency="BTC"
    exchange="USDT"
    priceDecimal={2}
    amountDecimal={4}
    sideCount={sideCount}
    filterZero={false}
    handicapItemOnTap={() => {}}
    marketDepth={[]}
    selectedDepth="0.01"
    marketDepthOnChange={() => {}}
  />
))

/** The same rows, each text and the shapes of the bars written straight into the drawn elements. */
function byHand(copy: HTMLElement) {
  const shapes = copy.querySelectorAll('svg[preserveAspectRatio] path')
  const price = copy.querySelector('.text-18') as HTMLElement
  const texts = [...copy.querySelectorAll<HTMLElement>('button')]
    .filter((row) => row.children.length === 2 && row.firstElementChild?.tagName === 'SPAN')
    .map((row) => [...row.children] as [HTMLElement, HTMLElement])
  return ({ asks, bids, currentPrice }: QVDepthModel) => {
    const sums = [asks, bids].map((levels) => {
      let sum = 0
      return levels.map(({ amount }) => (sum += amount))
    })
    const most = Math.max(...sums.map((side) => side.at(-1) as number))
    sums[0]?.reverse()
    sums.forEach((side, at) => {
      const bars = side.map((sum, row) => `M100 ${row}v1h${-Math.trunc((100 * sum) / most)}v-1z`)
      shapes[at]?.setAttribute('d', bars.join(''))
    })
    ;[...asks.toReversed(), ...bids].forEach((level, at) => {
      const [priceText, amountText] = texts[at] as [HTMLElement, HTMLElement]
      priceText.textContent = StringUtil.withDecimal(String(level.price), 2)
      amountText.textContent = StringUtil.formatUnit(StringUtil.withDecimal(String(level.amount), 4))
    })
    price.textContent = currentPrice
  }
}

async function measure(update: (book: QVDepthModel) => void): Promise<number> {
  const start = performance.now()
  for (const book of books) {
    update(book)
    await null
    await null
    document.body.offsetHeight
  }
  return (performance.now() - start) / books.length
}

ThemeManager.changeTheme('dark')
Localized.changeLocale('en')
const root = document.getElementById('root') as HTMLElement
const show = (book: QVDepthModel) => {
  state.depth = book
}

if (location.hash === '#live') {
  createRoot(root).render(
    <>
      <QVTransactionInput decimals={4} controller={state.amount} placeholder="Amount" />
      <Book />
    </>,
  )
  let at = 0
  setInterval(() => show(books[at++ % books.length] as QVDepthModel), 50)
} else {
  createRoot(root).render(<Book />)
  await new Promise((done) => setTimeout(done, 300))
  const copy = root.cloneNode(true) as HTMLElement
  document.body.append(copy)
  const write = byHand(copy)
  const rounds: { view: number; hand: number }[] = []
  let equal = true
  for (let round = 0; round < 9; round++) {
    const view = await measure(show)
    const hand = await measure(write)
    equal &&= root.textContent === copy.textContent
    rounds.push({ view, hand })
  }
  // The first rounds run before the engine has compiled everything.
  Object.assign(window, { result: { rounds: rounds.slice(2), equal } })
}
