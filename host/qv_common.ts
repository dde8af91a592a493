import { deviceId } from './qv_device'
import * as files from './qv_files'

export const getDeviceId = deviceId
export const backToDesktop = () => {}

/** Lends a picture to the client and answers its path. */
async function keep(picture: Blob): Promise<string> {
  const path = `/pictures/${Date.now()}.${picture.type === 'image/png' ? 'png' : 'jpg'}`
  files.hold({ path, bytes: new Uint8Array(await picture.arrayBuffer()), type: picture.type })
  return path
}

async function open(path: string): Promise<Blob | undefined> {
  const file = await files.read({ path })
  return file && new Blob([file.bytes], { type: file.type })
}

/** Draws a picture anew as JPEG, at most 2,000 pixels long. */
async function redraw(picture: Blob, quality: number): Promise<Blob | null> {
  const image = await createImageBitmap(picture)
  const scale = Math.min(1, 2000 / Math.max(image.width, image.height))
  const [width, height] = [image.width * scale, image.height * scale]
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')
  if (context) {
    // A JPEG has no transparent ground: it would be black.
    context.fillStyle = 'white'
    context.fillRect(0, 0, width, height)
    context.drawImage(image, 0, 0, width, height)
  }
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality / 100))
}

/** WebKit forgets a field that nothing holds, and with it the picture that is being chosen. */
let chooser: HTMLInputElement | undefined

function choosePicture(camera: boolean): Promise<File | undefined> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' })
  if (camera) input.capture = 'environment'
  chooser = input
  return new Promise((resolve) => {
    const end = () => {
      if (chooser === input) chooser = undefined
      resolve(input.files?.[0])
    }
    input.onchange = end
    input.oncancel = end
    input.click()
  })
}

const pick =
  (camera: boolean) =>
  async ({ isNeedTailor }: { isNeedTailor: boolean }): Promise<string | undefined> => {
    const picture = await choosePicture(camera)
    const chosen =
      picture && isNeedTailor ? await (await import('./pictures/cropPicture')).cropPicture(picture) : picture
    return chosen ? keep(chosen) : undefined
  }
export const getImageFromGallery = pick(false)
export const getImageFromCamera = pick(true)

export async function getCompressionImg({ filePath, quality }: { filePath: string; quality: number }) {
  const picture = await open(filePath)
  const smaller = picture && (await redraw(picture, quality))
  return smaller ? keep(smaller) : undefined
}

function download(picture: Blob, name: string): void {
  const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(picture), download: name })
  link.click()
  setTimeout(URL.revokeObjectURL, 60_000, link.href)
}

/** A browser's gallery is its downloads. */
export async function saveImageToGallery({
  imageBytes,
  name,
}: {
  imageBytes?: Uint8Array<ArrayBuffer>
  name?: string
}) {
  if (!imageBytes?.length) return
  const picture = new Blob([imageBytes], { type: imageBytes[0] === 0x89 ? 'image/png' : 'image/jpeg' })
  const path = await keep(picture)
  download(picture, `${name ?? Date.now()}${path.slice(path.lastIndexOf('.'))}`)
  return path
}

async function share(picture: Blob | undefined, { orDownload = true } = {}): Promise<void> {
  if (!picture) return
  const file = new File([picture], 'share.png', { type: picture.type })
  if (navigator.canShare?.({ files: [file] })) await navigator.share({ files: [file] }).catch(() => {})
  else if (orDownload) download(picture, file.name)
}
/** The picture is in the downloads already, so that a browser without sharing has nothing left to do. */
export const callSysShare = async ({ filePath }: { filePath: string }) =>
  share(await open(filePath), { orDownload: false })
export const callIOSSysShare = ({ imageBytes }: { imageBytes?: Uint8Array<ArrayBuffer> }) =>
  share(imageBytes && new Blob([imageBytes], { type: 'image/png' }))
