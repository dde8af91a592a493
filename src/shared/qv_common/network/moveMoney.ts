import { done } from 'platform/read'
import { commonLocalized } from '../common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from '../dialog/QVCommonHintDialog'
import { noOtherUser, sameUser } from '../model/currentUser'
import { CommonToast } from '../widgets/CommonToast'
import { General, type QVHost, QVNetworkError, type RequestOptions } from './General'
import { withLoading } from './withLoading'

/** Without an answer the exchange may still have done it. */
export type Outcome = 'done' | 'refused' | 'unknown'

interface Options extends Pick<RequestOptions<unknown>, 'success' | 'keepsSession'> {
  /** False where a page of its own tells of the success. */
  saysDone?: boolean
  /** False once the user has gone elsewhere: what is in front by then need not wait. */
  showLoading?: boolean
  /** How many milliseconds the words of a refusal stay. */
  refusalDuration?: number
  /** Takes what came with the answer. What it can't read leaves the outcome unknown. */
  read?: (data: unknown) => unknown
  /** Asked when no answer came: whether it has been done all the same, where that can be seen. */
  find?: () => Promise<boolean>
  look?: Look
}

/** Where the user can see what became of it: offered while that is unknown. */
export interface Look {
  title: string
  open: () => unknown
}

/** Tells the user that nobody knows whether it has been done, and what to do about that. */
export function sayUnknown(look?: Look, content = commonLocalized('未收到交易所的答复')): void {
  void QVCommonHintDialog.warn({
    title: commonLocalized('结果未知'),
    content,
    isRowAction: true,
    actionList: look && [
      { title: () => commonLocalized('ok'), style: 'gray' },
      QVCommonHintAction.sure(look.title, { onTap: (close) => [close(), look.open()] }),
    ],
  })
}

/**
 * Sends a call that moves money, once, and tells the user what became of it. It never fails. After any outcome the
 * balances are to be loaded anew, and only the user may send it again. An `Attempt` keeps a second tap from it.
 */
export async function moveMoney(
  host: QVHost,
  method: string,
  params: Record<string, string | undefined>,
  { saysDone = true, showLoading = true, refusalDuration, read = done, find, look, ...options }: Options = {},
): Promise<Outcome> {
  const readDone = (data: unknown) => done(data) && read(data)
  const [isTheirs, mayHear] = [sameUser(), noOtherUser()]
  const send = () => General.act(host, method, params, readDone, options)
  const answer = await withLoading(showLoading, send, { isForOnce: true }).catch((error: QVNetworkError) => error)
  const isDone = !(answer instanceof QVNetworkError)
  if (!isDone && answer.mayBeDone) {
    if (isTheirs() && (await find?.())) return 'done'
    if (mayHear()) sayUnknown(look)
    return 'unknown'
  }
  const { message } = answer
  if (message && (saysDone || !isDone) && mayHear())
    CommonToast.show(message, { duration: isDone ? undefined : refusalDuration })
  return isDone ? 'done' : 'refused'
}
