/** A text without a zone is in the exchange's own: UTC+8. */
export function timeOf(text: string): number {
  const [day = '', clock = '00:00:00'] = text.trim().split(/[T ]/)
  const hasZone = /(Z|[+-]\d\d:?\d\d)$/.test(clock)
  return Date.parse(`${day}T${clock}${hasZone ? '' : '+08:00'}`) || 0
}

/** "07:59:58" until then. The last second counts as none, and whole days are left out. */
export function countDown(next: number, now: number): string {
  const left = Math.trunc(next / 1000) - Math.trunc(now / 1000)
  const parts = left > 1 ? [Math.floor(left / 3600) % 24, Math.floor(left / 60) % 60, left % 60] : [0, 0, 0]
  return parts.map((part) => String(part).padStart(2, '0')).join(':')
}
