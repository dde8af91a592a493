const units: Record<string, number> = { min: 60, hour: 3600, day: 86400, week: 604800, month: 2592000 }

/** The seconds of a spot interval: 15min, 4hour. */
export function secondsOf(code: string): number | undefined {
  const [, count, unit = ''] = /^(\d+)([a-z]+)$/.exec(code) ?? []
  return units[unit] && Number(count) * units[unit]
}

/** The seconds of a contract interval: "15M" and "m15" are minutes, "M1" is a month. */
export function contractSecondsOf(code: string): number | undefined {
  if (code === 'M1') return secondsOf('1month')
  const [unit = '', count = ''] = [code.replace(/\d/g, ''), code.replace(/\D/g, '')]
  return secondsOf(count + ({ m: 'min', h: 'hour', d: 'day', w: 'week' }[unit.toLowerCase()] ?? ''))
}
