import type { IncomingHttpHeaders } from 'node:http'

/**
 * Whether a request means this machine by a name of its own. Under any other one a page of somebody else may ask, whose
 * name was made to lead here, and it would get the keys.
 */
export const isOwnName = ({ host }: IncomingHttpHeaders, own?: string): boolean =>
  ['localhost', '127.0.0.1', own].includes(host?.replace(/:\d+$/, ''))

/** Whether a page of another origin asks, as its browser says. Programs such as curl say nothing of the kind. */
export const isForeignPage = (headers: Pick<IncomingHttpHeaders, 'origin' | 'host' | 'sec-fetch-site'>): boolean =>
  /^(cross|same)-site$/.test(headers['sec-fetch-site']?.toString() ?? '') ||
  (headers.origin !== undefined && headers.origin.replace(/^https?:\/\//, '') !== headers.host)
