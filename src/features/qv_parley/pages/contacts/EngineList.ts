import { reaction } from 'mobx'
import { PageState } from 'platform/PageState'
import { ofSession } from 'qv_common/model/ofSession'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Loaded } from 'qv_common/utils/Loaded'
import { ChatBinding } from '../../stores/ChatBinding'
import { conversations } from '../../stores/Conversations'

type Ask<T> = () => Promise<readonly T[]>

/** What the chat engine keeps for one user. */
class Kept<T> extends Loaded<readonly T[]> {
  /** Raised at every load, so that pictures come anew. */
  version = Date.now()

  constructor(ask: Ask<T>) {
    super(() => {
      this.version++
      return ask().catch((error) => {
        console.warn(`The contacts are not known. ${error}`)
        return undefined
      })
    })
  }
}

/** A list of the chat engine, which follows who is signed in and what the engine tells. */
export class EngineList<T> extends PageState {
  private readonly kept: () => Kept<T>

  constructor(
    ask: Ask<T>,
    private readonly event: 'didRosterChange' | 'didGroupChange',
  ) {
    super()
    this.kept = ofSession(() => new Kept(ask))
  }

  get mine(): Kept<T> {
    return this.kept()
  }

  override initState(): void {
    // The engine logs in after the client, and again when its line is back: what it has said before may be old.
    this.own(ChatBinding.addObserver({ [this.event]: this.load, didChatLogin: this.load }))
    this.own(reaction(() => QVUserInfoManager.sharedInstance.session, this.load, { fireImmediately: true }))
  }

  readonly load = async (): Promise<void> => {
    if (!QVUserInfoManager.sharedInstance.isLogin) return
    // The frames around the pictures, if no other page has asked for them.
    if (!conversations().medals.length) void conversations().ask()
    await this.mine.load()
  }
}
