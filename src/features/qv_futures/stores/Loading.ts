import { untilBack } from 'platform/network'
import { observed } from 'platform/PageState'

/** Fetches what all pages of a contract family need, again and again until it has come. */
export class Loading {
  /** An attempt has failed, and the next one has not begun. */
  hasFailed = false
  /** Begins it at once. */
  retry = async (): Promise<void> => {}

  constructor() {
    observed(this)
  }

  /** Tries again after 5 s, 55 s, 105 s and so on, and when the network is back. */
  async run(load: () => Promise<boolean>): Promise<void> {
    for (let pause = 5000; !(await load()); pause += 50_000) {
      this.hasFailed = true
      const asked = new Promise<void>((resolve) => {
        this.retry = async () => resolve()
      })
      await Promise.race([asked, untilBack(pause)])
      this.hasFailed = false
    }
  }
}
