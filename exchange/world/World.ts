/** Everything the exchange knows. Each reply and each frame is computed from it, so that no two can disagree. */
export class World {
  constructor(
    readonly random: () => number,
    readonly now: () => number,
  ) {}

  /** Lets time do its work: prices move, orders fill. */
  tick(): void {}
}
