import { listenToHost } from 'platform/channels'
import type { End } from 'platform/PageState'
import { listOf } from 'platform/read'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { CommunityContractGroupItem } from '../model/CommunityContractGroupItem'
import { CommunityMessageMsgItem } from '../model/CommunityMessageMsgItem'

/** What the chat engine tells those who show something of it. */
export interface ChatObserver {
  didReceiveNewMessage?(item: CommunityMessageMsgItem): void
  didRosterChange?(): void
  didGroupChange?(groups: CommunityContractGroupItem[]): void
  didChatLogin?(): void
  didChatUserInfoUpdate?(): void
}

const observers = new Set<ChatObserver>()
const tell = (event: (observer: ChatObserver) => void) => {
  for (const observer of [...observers]) event(observer)
}
const countAgain = (unread?: unknown) => QVModuleService.dispatchObserverEvent(unread, 'unReadChatCount', 'qv_parley')

/** An event is one JSON object with one of these members; their values are JSON texts again. */
const events: Record<string, (value: string, event: Record<string, unknown>) => void> = {
  newMessage(value, { unReadChatCount }) {
    const item = CommunityMessageMsgItem(JSON.parse(value))
    countAgain(unReadChatCount)
    if (Number.isInteger(unReadChatCount)) tell((observer) => observer.didReceiveNewMessage?.(item))
  },
  rosterListener: () => tell((observer) => observer.didRosterChange?.()),
  groupListener(value) {
    const groups = listOf(CommunityContractGroupItem)(JSON.parse(value))
    tell((observer) => observer.didGroupChange?.(groups))
  },
  loginListener() {
    // What was counted before the engine knew the user is worth nothing.
    countAgain()
    tell((observer) => observer.didChatLogin?.())
  },
  userInfoUpdate: () => tell((observer) => observer.didChatUserInfoUpdate?.()),
}

export const ChatBinding = {
  listen: (): End =>
    listenToHost('qv_parley_handler', (text) => {
      try {
        const event = JSON.parse(String(text))
        const name = Object.keys(events).find((name) => event[name] !== undefined)
        if (name) events[name]?.(event[name], event)
      } catch (error) {
        console.warn(`An event of the chat could not be read. ${error}`)
      }
    }),

  /** Until the returned end is called. */
  addObserver(observer: ChatObserver): End {
    observers.add(observer)
    return () => void observers.delete(observer)
  },
}
