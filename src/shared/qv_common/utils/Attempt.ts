import { observed } from 'platform/PageState'

/** What may happen once at a time, such as a payment: a second tap while it runs does nothing. */
export class Attempt {
  isRunning = false

  constructor() {
    observed(this)
  }

  async run<T>(act: () => Promise<T>): Promise<T | undefined> {
    if (this.isRunning) return
    this.isRunning = true
    try {
      return await act()
    } finally {
      this.isRunning = false
    }
  }
}
