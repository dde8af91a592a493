/** A whole address of the exchange's own: `address('www', '/help')`. */
export const address = (host: string, path = ''): string => `https://${host}.example.org${path}`
