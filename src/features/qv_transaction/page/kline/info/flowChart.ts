type Flow = readonly [time: number, flow: string]

export interface FlowChart {
  /** The oldest first. */
  points: { time: number; flow: number }[]
  /** Where lines cross the chart; the first one is 0. */
  lines: number[]
}

/** The number cut to its first digit: 12345 gives 10000, 0.53 gives 0.5. */
export function lead(value: number): number {
  const [digit = 0, power = 0] = value.toExponential().split('e').map(Number)
  return Number(`${Math.trunc(digit)}e${power}`)
}

/** Lines at round values that the flows reach. */
export function linesOf(flows: readonly number[]): number[] {
  if (flows.length < 2) return [0]
  const [above, below] = [Math.abs(Math.max(...flows)), Math.abs(Math.min(...flows))]
  if (above >= 2 * below) return [0, lead(above), lead(above) / 2]
  if (below >= 2 * above) return [0, -lead(below), -lead(below) / 2]
  const most = lead(Math.max(above, below))
  return [0, most, -most]
}

/** From what the exchange tells, the newest first. */
export function flowChart(rows: readonly Flow[]): FlowChart {
  const points = rows.map(([time, flow]) => ({ time, flow: Number(flow) })).reverse()
  return { points, lines: linesOf(points.map(({ flow }) => flow)) }
}
