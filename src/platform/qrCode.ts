/** The text of the QR code in a picture or in a video's present frame, or nothing. */
export async function readQrCode(image: ImageBitmapSource): Promise<string | undefined> {
  const { BarcodeDetector } = await import('qr/decode.js')
  // It knows a `File` only as the plain `Blob` that a slice is.
  const [code] = await new BarcodeDetector().detect(image instanceof Blob ? image.slice() : image)
  return code?.rawValue
}
