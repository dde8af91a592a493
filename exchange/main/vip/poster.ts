import type { Method } from '../../call'

const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1125 375">
<path fill="#fff" d="M0 0h1125v375H0z"/><g fill="#e5304c"><circle cx="150" cy="188" r="66"/>
<path d="M330 128h360v36H330zM330 202h230v30H330z" opacity=".85"/></g>
<path fill="none" stroke="#fff" stroke-width="16" stroke-linecap="round" stroke-linejoin="round" d="m118 212 28-42 26 20 30-44"/></svg>`

/** What stands under the posters that users share, with room for a QR code at the right. */
export const getPoster: Method = () => ({ srcUrl: `data:image/svg+xml,${encodeURIComponent(picture)}` })
