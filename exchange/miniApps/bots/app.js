import { ask } from './client.js'

const form = document.querySelector('form')
const numberOf = (name) => Number(form.elements[name].value) || 0

/** Each step buys at its price and sells at the next one's, which is higher by the same share. */
function show() {
  const [low, high] = [numberOf('low'), numberOf('high')]
  const steps = Math.min(50, Math.trunc(numberOf('steps')))
  const rows = document.querySelector('tbody')
  rows.replaceChildren()
  if (low <= 0 || high <= low || steps < 1) return
  const factor = (high / low) ** (1 / steps)
  for (let step = 0; step < steps; step++) {
    const row = rows.insertRow()
    const price = low * factor ** step
    for (const text of [price.toFixed(2), (price * factor).toFixed(2), `${((factor - 1) * 100).toFixed(2)}%`])
      row.insertCell().textContent = text
  }
}
form.oninput = show
form.onsubmit = (event) => event.preventDefault()
show()

const page = { pageName: 'TradePage', pageParams: { currency: 'BTC', exchange: 'USDT' } }
document.querySelector('#trade').onclick = () =>
  ask('moduleJump', { url: `flutter://qv_transaction/navigateToPage?${JSON.stringify(page)}` })
