import { NetworkTool } from '../network/NetworkTool'

/** Has the pictures of a text, which is not drawn yet, looked for where the client finds them. */
export function placePictures(text: ParentNode): void {
  for (const picture of text.querySelectorAll('img'))
    picture.setAttribute('src', NetworkTool.pictureUrl(picture.getAttribute('src') ?? ''))
}
