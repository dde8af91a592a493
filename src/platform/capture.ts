async function dataUrl(url: string): Promise<string> {
  const reply = await fetch(url)
  if (!reply.ok) throw new Error(`${url}: ${reply.status}`)
  const blob = await reply.blob()
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = reject
    reader.readAsDataURL(blob)
  })
}

/** The page's styles with the fonts in use inside, since a picture loads nothing from outside. */
async function styles(): Promise<string> {
  const rules = [...document.styleSheets].flatMap((sheet) => [...sheet.cssRules])
  const used = new Set([...document.fonts].filter(({ status }) => status === 'loaded').map((font) => font.unicodeRange))
  const texts = rules.map(async (rule) => {
    if (!(rule instanceof CSSFontFaceRule)) return rule.cssText
    const source = /url\("?([^")]+\.woff2)"?\)/.exec(rule.cssText)?.[1]
    const range = rule.style.getPropertyValue('unicode-range') || 'U+0-10FFFF'
    if (!source || !used.has(range)) return ''
    const address = new URL(source, rule.parentStyleSheet?.href ?? location.href)
    return rule.cssText.replace(/src:[^;]+;/, `src: url("${await dataUrl(address.href)}");`)
  })
  return (await Promise.all(texts)).join('\n')
}

/** Leaves out a picture that can't be had. */
async function takeAlong(image: HTMLImageElement): Promise<void> {
  image.removeAttribute('loading')
  // Else WebKit decodes a large one only after the drawing, which lacks it.
  image.decoding = 'sync'
  try {
    if (!image.src.startsWith('data:')) image.src = await dataUrl(image.src)
    await image.decode()
  } catch {
    image.removeAttribute('src')
    image.style.visibility = 'hidden'
  }
}

/** Pictures go along as data, and what scripts have drawn on a canvas as a picture. */
async function withPictures(view: HTMLElement): Promise<HTMLElement> {
  const copy = view.cloneNode(true) as HTMLElement
  const canvases = [...view.querySelectorAll('canvas')]
  for (const [index, canvas] of [...copy.querySelectorAll('canvas')].entries()) {
    const image = new Image()
    image.src = canvases[index]?.toDataURL() ?? ''
    image.className = canvas.className
    image.style.cssText = canvas.style.cssText
    canvas.replaceWith(image)
  }
  // The view itself may be a picture.
  const images = [copy, ...copy.querySelectorAll('img')].filter((part) => part instanceof HTMLImageElement)
  await Promise.all(images.map(takeAlong))
  return copy
}

/** A view as a PNG picture, as sharp as a good screen and without round corners, which would be transparent. */
export async function capturePng(view: HTMLElement): Promise<Uint8Array<ArrayBuffer>> {
  const box = view.getBoundingClientRect()
  // Whole points only: one that the view half covers would show through.
  const [width, height] = [Math.floor(box.width), Math.floor(box.height)]
  const [copy, css] = await Promise.all([withPictures(view), styles()])
  Object.assign(copy.style, { width: `${box.width}px`, height: `${box.height}px`, margin: '0', borderRadius: '0' })

  // The root's attributes carry the colours, its style what the view inherits, the window's width all sizes.
  const root = document.createElement('div')
  for (const { name, value } of document.documentElement.attributes) root.setAttribute(name, value)
  const { fontFamily, fontSize, lineHeight, color, textAlign, fontVariantNumeric } = getComputedStyle(view)
  Object.assign(root.style, { fontFamily, fontSize, color, textAlign, fontVariantNumeric })
  // As a part of the font's size, or large letters stand in lines made for small ones.
  root.style.lineHeight = String(Number.parseFloat(lineHeight) / Number.parseFloat(fontSize) || 'normal')
  const sheet = document.createElement('style')
  sheet.textContent = css
  root.append(sheet, copy)
  const content = new XMLSerializer().serializeToString(root)
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${innerWidth}" height="${height}"><foreignObject width="100%" height="100%">${content}</foreignObject></svg>`

  const image = new Image()
  image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`
  await image.decode()
  // Others see it on their own screens, and scan codes in it.
  const ratio = Math.max(3, devicePixelRatio)
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.floor(width * ratio),
    height: Math.floor(height * ratio),
  })
  const context = canvas.getContext('2d')
  context?.scale(ratio, ratio)
  context?.drawImage(image, 0, 0)
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  if (!blob) throw new Error('The picture could not be drawn')
  return new Uint8Array(await blob.arrayBuffer())
}
