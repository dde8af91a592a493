import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import type { CommunityContractUserItem } from '../../model/CommunityContractUserItem'

/** What is begun with those who are chosen: a group, or a topic that others may join. */
export type ContractSelectFunction = 'createGroup' | 'createHot'

const create = {
  createGroup: ChatMethodChannelUtils.createGroupChat,
  createHot: ChatMethodChannelUtils.createTopicChat,
}

type People = readonly CommunityContractUserItem[]

/** One list to choose from. */
export class Roster {
  contactList?: People = undefined
  failed = false
  /** In the order in which they were chosen. */
  selectedList: People = []

  constructor(private readonly ask: () => Promise<People>) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    try {
      const own = QVUserInfoManager.sharedInstance.userId ?? ''
      this.contactList = (await this.ask()).filter(({ openUserId }) => openUserId !== own)
    } catch (error) {
      console.warn(`The contacts are not known. ${error}`)
      this.failed = true
    }
  }

  readonly toggle = (item: CommunityContractUserItem): void => {
    const others = this.selectedList.filter((one) => one !== item)
    this.selectedList = others.length < this.selectedList.length ? others : [...others, item]
  }
}

/** Chooses whom a new chat is with. */
export class ContactChoice extends BasePageState {
  readonly tabs = new TabController()
  readonly friends = new Roster(ChatMethodChannelUtils.getContractFriendsList)
  readonly customers = new Roster(ChatMethodChannelUtils.getCustomerRosterList)
  isRequesting = false

  constructor(
    private readonly selectFunction: ContractSelectFunction,
    private readonly close: () => void,
    readonly routeName = '',
  ) {
    super()
  }

  readonly onCompleted = async (): Promise<void> => {
    const selectedList = [...this.friends.selectedList, ...this.customers.selectedList]
    if (!selectedList.length) return CommonToast.show(localized('请至少选择1位联系人'))
    if (this.isRequesting) return
    this.isRequesting = true
    try {
      if ((await create[this.selectFunction](selectedList)) === 200) this.close()
      else CommonToast.show(localized('创建失败'))
    } catch (error) {
      console.warn(`The chat was not created. ${error}`)
      CommonToast.show(localized('创建失败'))
    } finally {
      this.isRequesting = false
    }
  }
}
