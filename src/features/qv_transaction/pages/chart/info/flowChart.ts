/** A number above 0 cut to its first digit: 12345 gives 10000. What is below 1 gives 0. */
function lead(value: number): number {
  const [digit = '0', ...rest] = String(Math.trunc(value))
  return Number(digit) * 10 ** rest.length
}

/** Where lines cross the chart: at 0, and at round values that the flows come near. */
export function linesOf(flows: readonly number[]): number[] {
  if (flows.length < 2) return [0]
  const [above, below] = [Math.abs(Math.max(...flows)), Math.abs(Math.min(...flows))]
  if (above >= 2 * below) return [0, lead(above), lead(above) / 2]
  if (below >= 2 * above) return [0, -lead(below), -lead(below) / 2]
  const most = lead(Math.max(above, below))
  return [0, most, -most]
}

/** The points that have their time written under them. */
export function labelledPoints(count: number): number[] {
  const quarter = Math.trunc(count / 4)
  const between = count < 5 ? [] : [quarter - 1, quarter + 11, quarter + 23]
  return [...new Set([0, ...between, count - 1])].filter((point) => point < count)
}
