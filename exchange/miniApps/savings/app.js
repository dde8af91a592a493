import { ask, say } from './client.js'
import { version } from './version.js'

const form = document.querySelector('form')
const output = document.querySelector('output')
const numberOf = (name) => Math.max(0, Number(form.elements[name].value) || 0)

/** From the second version on the interest earns interest. */
function interest() {
  const [amount, daily, days] = [numberOf('amount'), numberOf('rate') / 36_500, numberOf('days')]
  return version > 1 ? amount * ((1 + daily) ** days - 1) : amount * daily * days
}
const show = () => {
  output.textContent = `${interest().toFixed(2)} USDT`
}
form.oninput = show
form.onsubmit = (event) => event.preventDefault()
show()

document.querySelector('#share').onclick = () => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 690, height: 420 })
  const context = canvas.getContext('2d')
  context.fillStyle = '#b82a5c'
  context.fillRect(0, 0, 690, 420)
  context.fillStyle = '#fff'
  const lines = [
    [40, say('我的理财计划', 'My saving plan')],
    [32, `${numberOf('amount')} USDT · ${numberOf('days')} ${say('天', 'days')}`],
    [64, `+${output.textContent}`],
  ]
  for (const [index, [size, text]] of lines.entries()) {
    context.font = `600 ${size}px system-ui`
    context.fillText(text, 48, 110 + index * 110)
  }
  ask('shareWithImage', { imageBase64: canvas.toDataURL('image/png') })
}
