import type { CSSProperties } from 'react'

/**
 * Where a label stands over a point of its positioned parent, 0 the left or upper end and 1 the other: centred on the
 * point, but never beyond the parent's ends. The label stands in the middle of this box, which is as big as its content
 * at least (`min-w-max` or `min-h-max`).
 */
export function centredAt(share: number, axis: 'x' | 'y' = 'x'): CSSProperties {
  const [start, end, size] =
    axis === 'x' ? (['left', 'right', 'width'] as const) : (['top', 'bottom', 'height'] as const)
  return { [share < 0.5 ? start : end]: 0, [size]: `${200 * Math.min(share, 1 - share)}%` }
}
