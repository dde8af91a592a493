/** A topic to subscribe: the name under which its frames come back, and what else its subscription says. */
export interface QVWSChannel {
  channel: string
  data?: Readonly<Record<string, unknown>>
}

const symbolsOf = ({ data }: QVWSChannel) => (typeof data?.symbols === 'string' ? data.symbols : '')

function withSymbols(channel: QVWSChannel, symbols: Iterable<string>): QVWSChannel {
  return { channel: channel.channel, data: { ...channel.data, symbols: [...new Set(symbols)].join(',') } }
}

/** A ticker list for the symbols of both; nothing when one of them is for no certain symbols. */
export function withAddChannel(subscribed: QVWSChannel, added: QVWSChannel): QVWSChannel | undefined {
  const [old, more] = [symbolsOf(subscribed), symbolsOf(added)]
  return old && more ? withSymbols(subscribed, `${old},${more}`.split(',')) : undefined
}

/** A ticker list without the symbols that only the leaving one wanted; nothing when it can stay as it is. */
export function withRemoveChannel(
  subscribed: QVWSChannel,
  leaving: QVWSChannel,
  staying: readonly QVWSChannel[],
): QVWSChannel | undefined {
  const [all, less] = [symbolsOf(subscribed), symbolsOf(leaving)]
  if (!all || !less || all === less || staying.some((channel) => !symbolsOf(channel))) return undefined
  const gone = new Set(less.split(','))
  for (const channel of staying) for (const symbol of symbolsOf(channel).split(',')) gone.delete(symbol)
  const left = all.split(',').filter((symbol) => !gone.has(symbol))
  return left.length < all.split(',').length ? withSymbols(subscribed, left) : undefined
}
