/** Knows the second of two quick taps. The browser's own double click is none on some phones. */
export class DoubleTap {
  #last = -Infinity

  readonly isSecond = ({ timeStamp }: { timeStamp: number }): boolean => {
    const isSecond = timeStamp - this.#last < 300
    this.#last = isSecond ? -Infinity : timeStamp
    return isSecond
  }
}
