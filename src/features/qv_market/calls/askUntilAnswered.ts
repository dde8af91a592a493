import type { PageState } from 'platform/PageState'
import { untilDone } from 'platform/timer'

interface Question<T> {
  /** Another one of these wants another answer. */
  about?: () => string
  /** Nothing on a failure: then it is asked again. */
  ask: () => Promise<T | undefined>
  take: (answer: T) => void
}

/** Asks for what stays as it is, while the page is in view. */
export function askUntilAnswered<T>(page: PageState, { about = () => '', ask, take }: Question<T>): void {
  let answered: string | undefined
  page.whileVisible(
    () => [about()],
    (wanted) => {
      if (wanted === answered) return
      return untilDone(5000, async () => {
        const answer = await ask()
        if (answer === undefined || wanted !== about()) return false
        answered = wanted
        take(answer)
        return true
      })
    },
  )
}
