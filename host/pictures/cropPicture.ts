import { ask } from '../dialog'

/** Pixels of the square that comes out. */
const size = 800

/** Lets the user cut a square out of a picture: a drag moves it, the slider brings it nearer. */
export async function cropPicture(picture: Blob): Promise<Blob | undefined> {
  const image = await createImageBitmap(picture)
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size })
  const zoom = Object.assign(document.createElement('input'), {
    type: 'range',
    min: '1',
    max: '4',
    step: '0.01',
    value: '1',
  })
  const done = Object.assign(document.createElement('button'), { textContent: '✓' })
  canvas.style.cssText = 'display: block; width: 100%; border-radius: 8px; touch-action: none; cursor: grab'
  zoom.style.cssText = 'width: 100%; margin: 16px 0 4px'
  done.style.justifyContent = 'center'

  // The middle of the square, in the picture's own pixels.
  let [x, y] = [image.width / 2, image.height / 2]
  const side = () => Math.min(image.width, image.height) / Number(zoom.value)
  const inside = (middle: number, length: number) => Math.min(length - side() / 2, Math.max(side() / 2, middle))
  const draw = () => {
    x = inside(x, image.width)
    y = inside(y, image.height)
    canvas.getContext('2d')?.drawImage(image, x - side() / 2, y - side() / 2, side(), side(), 0, 0, size, size)
  }
  zoom.oninput = draw
  canvas.onpointerdown = ({ pointerId }) => canvas.setPointerCapture(pointerId)
  canvas.onpointermove = ({ buttons, movementX, movementY }) => {
    if (!buttons) return
    x -= (movementX * side()) / canvas.clientWidth
    y -= (movementY * side()) / canvas.clientWidth
    draw()
  }
  draw()

  const isCut = await ask<boolean>('QV', (box, choose) => {
    done.onclick = () => choose(true)
    box.append(canvas, zoom, done)
  })
  if (!isCut) return
  const cut = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.95))
  return cut ?? undefined
}
