/**
 * What is wrong with the screen that a browser page shows, a line a fault: text that is cut off, lies outside, over
 * another one or out of its button, is too faint or too small, and places to tap that are too small or have no name.
 * `page.evaluate(screenFaults)` runs it in there, so it uses nothing from outside itself.
 */
export function screenFaults() {
  const faults = new Set()
  // One pixel of the design.
  const unit = Math.min(innerWidth, document.documentElement.dataset.platform === 'ios' ? 375 : 480) / 375
  const screen = [...document.querySelectorAll('dialog[open], [data-route]')].at(-1) ?? document.body
  const styleOf = (element) => getComputedStyle(element)
  const scrolls = (value) => value === 'auto' || value === 'scroll'
  const shorten = (text) => `"${text.trim().replace(/\s+/g, ' ').slice(0, 50)}"`

  function* upFrom(element) {
    for (let at = element; at; at = at.parentElement) yield at
  }

  // A canvas understands every notation of a colour.
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 1
  const pen = canvas.getContext('2d', { willReadFrequently: true })
  const colours = new Map()
  const read = (colour) => {
    if (!colours.has(colour)) {
      pen.clearRect(0, 0, 1, 1)
      pen.fillStyle = colour
      pen.fillRect(0, 0, 1, 1)
      colours.set(colour, [...pen.getImageData(0, 0, 1, 1).data])
    }
    return colours.get(colour)
  }
  const over = (colour, ground, opacity = 1) => {
    const part = (colour[3] / 255) * opacity
    return ground.map((value, i) => colour[i] * part + value * (1 - part))
  }
  const groundOf = (element) => {
    const layers = []
    const { left, top, width, height } = element.getBoundingClientRect()
    const pile = document.elementsFromPoint(left + width / 2, top + height / 2)
    const below = pile.indexOf(element)
    for (const at of below < 0 ? upFrom(element) : pile.slice(below)) {
      const colour = read(styleOf(at).backgroundColor)
      if (colour[3]) layers.push(colour)
      if (colour[3] === 255) break
    }
    return layers.reduceRight((ground, colour) => over(colour, ground), [0, 0, 0])
  }
  const luminance = (colour) => {
    const [red, green, blue] = colour.map((value) =>
      value / 255 <= 0.03928 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4,
    )
    return 0.2126 * red + 0.7152 * green + 0.0722 * blue
  }
  const checkContrast = (element, colour, text) => {
    const opacity = [...upFrom(element)].reduce((all, at) => all * Number(styleOf(at).opacity), 1)
    const ground = groundOf(element)
    const [low, high] = [luminance(over(read(colour), ground, opacity)), luminance(ground)].sort((a, b) => a - b)
    const contrast = (high + 0.05) / (low + 0.05)
    const wanted = element.closest(':disabled, [aria-disabled=true], [data-disabled]') ? 3 : 4.45
    if (contrast < wanted) faults.add(`faint (${contrast.toFixed(1)}): ${text}`)
  }

  const isShown = (element) => {
    const { width, height, right, left } = element.getBoundingClientRect()
    const isSeen = element.checkVisibility({ opacityProperty: true, visibilityProperty: true })
    return isSeen && width > 1 && height > 1 && right > 0 && left < innerWidth
  }

  const texts = []
  const checkText = (node) => {
    const element = node.parentElement
    if (!node.data.trim() || !isShown(element) || element.closest('.sr-only')) return
    const range = document.createRange()
    range.selectNodeContents(node)
    const box = range.getBoundingClientRect()
    if (!box.width) return
    const text = shorten(node.data)
    texts.push({ element, box, text })
    checkContrast(element, styleOf(element).color, text)
    const size = Number.parseFloat(styleOf(element).fontSize) / unit
    if (size < 8.9) faults.add(`small (${size.toFixed(1)}): ${text}`)
    // What people write is as long as they like.
    if (element.closest('[data-cut]')) return
    const button = element.closest('button, [role=tab], label')?.getBoundingClientRect()
    if (button && (box.right > button.right + 1.5 || box.left < button.left - 1.5 || box.bottom > button.bottom + 3))
      faults.add(`out of its button: ${text}`)
    // A wheel shows a part of its numbers only.
    if (element.closest('[role=spinbutton]')) return
    for (const at of upFrom(element)) {
      const { overflowX, overflowY, textOverflow } = styleOf(at)
      if (scrolls(overflowX) && at.scrollWidth > at.clientWidth + 1) return
      const room = at.getBoundingClientRect()
      const beyond = Math.max(box.right - room.right, room.left - box.left)
      // An ellipsis takes letters away as soon as a hair's breadth is missing.
      if (overflowX !== 'visible' && beyond > (textOverflow === 'ellipsis' ? 0.1 : 1.5))
        return faults.add(`cut off by ${Math.round(beyond)} px: ${text}`)
      const below = box.bottom - room.bottom
      if ((overflowY === 'hidden' || overflowY === 'clip') && below > 2.5 && room.bottom < innerHeight)
        return faults.add(`cut off below by ${Math.round(below)} px: ${text}`)
      if (scrolls(overflowY)) break
    }
    if (box.right > innerWidth + 1 || box.left < -1) faults.add(`outside: ${text}`)
  }
  const walker = document.createTreeWalker(screen, NodeFilter.SHOW_TEXT)
  while (walker.nextNode()) checkText(walker.currentNode)

  for (const field of screen.querySelectorAll(':is(input, textarea)[placeholder]:placeholder-shown')) {
    if (!isShown(field)) continue
    const { font, paddingLeft, paddingRight } = styleOf(field)
    const text = shorten(field.placeholder)
    checkContrast(field, getComputedStyle(field, '::placeholder').color, text)
    pen.font = font
    const room = field.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight)
    const beyond = pen.measureText(field.placeholder).width - room
    if (beyond > 1) faults.add(`cut off by ${Math.round(beyond)} px: ${text}`)
  }

  // Two texts at one place are both seen unless something opaque lies between them.
  const isOpaque = (element) => read(styleOf(element).backgroundColor)[3] === 255
  texts.forEach((one, index) => {
    for (const other of texts.slice(index + 1)) {
      const [left, top] = [Math.max(one.box.left, other.box.left), Math.max(one.box.top, other.box.top)]
      const right = Math.min(one.box.right, other.box.right)
      const bottom = Math.min(one.box.bottom, other.box.bottom)
      if (right - left < 3 || bottom - top < 5) continue
      if (one.element.contains(other.element) || other.element.contains(one.element)) continue
      const pile = document.elementsFromPoint((left + right) / 2, (top + bottom) / 2)
      const [upper, lower] = [pile.indexOf(one.element), pile.indexOf(other.element)].sort((a, b) => a - b)
      if (upper >= 0 && !pile.slice(upper, lower).some(isOpaque)) faults.add(`overlap: ${one.text} and ${other.text}`)
    }
  })

  const isWhole = (element) => {
    const box = element.getBoundingClientRect()
    return [...upFrom(element.parentElement)].every((at) => {
      const { overflowX, overflowY } = styleOf(at)
      const room = at.getBoundingClientRect()
      return (
        (overflowY === 'visible' || (box.top >= room.top - 1 && box.bottom <= room.bottom + 1)) &&
        (overflowX === 'visible' || (box.left >= room.left - 1 && box.right <= room.right + 1))
      )
    })
  }
  const tapped = 'button, a[href], [role=checkbox], [role=switch], [role=tab], [role=button]'
  for (const element of screen.querySelectorAll(tapped)) {
    if (!isShown(element) || element.disabled) continue
    const picture = element.querySelector('img[alt], [aria-label]')
    const name = element.ariaLabel || element.textContent.trim() || picture?.alt || picture?.ariaLabel
    if (!name) faults.add(`without a name: ${element.outerHTML.slice(0, 100)}`)
    const box = element.getBoundingClientRect()
    const [x, y] = [box.left + box.width / 2, box.top + box.height / 2]
    const hits = (right, down) => element.contains(document.elementFromPoint(x + right, y + down))
    // In an order book the price above or below does as well.
    const alike = [...element.parentElement.children].filter((one) => one.className === element.className)
    if (alike.length > 6 || !isWhole(element) || !hits(0, 0)) continue
    const reach = (right, down) => {
      let far = 0
      while (far < 40 && hits(right * (far + 1), down * (far + 1))) far++
      return far
    }
    const width = (reach(1, 0) + reach(-1, 0) + 2) / unit
    const height = (reach(0, 1) + reach(0, -1) + 2) / unit
    if (width < 30 || height < 30)
      faults.add(`small to tap (${Math.round(width)} × ${Math.round(height)}): ${shorten(name)}`)
  }
  return [...faults]
}
