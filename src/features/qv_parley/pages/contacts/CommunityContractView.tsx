import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import type { Tab } from 'qv_common/widgets/CommonTabsPage'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { Fragment } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { ChatMethodChannelUtils } from '../../calls/ChatMethodChannelUtils'
import { openAddFriendPage } from '../../contactPages'
import { EnumTypeUtils } from '../../model/EnumTypeUtils'
import { ChatBinding } from '../../stores/ChatBinding'
import { SearchButton } from '../../widgets/SearchButton'
import { CommunityContractCustomer } from './CommunityContractCustomer'
import { CommunityContractFriends } from './CommunityContractFriends'
import { CommunityContractGroup } from './CommunityContractGroup'

export class CommunityContractViewState extends BasePageState {
  readonly routeName = 'CommunityContractView'
  readonly tabs = new TabController()
  /** Those who serve customers have a list of them. */
  hasCustomers?: boolean = undefined
  failed = false

  override initState(): void {
    // The engine's line may have been down.
    this.own(ChatBinding.addObserver({ didChatLogin: () => this.failed && void this.load() }))
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    try {
      this.hasCustomers = EnumTypeUtils.checkShiftOperation(await ChatMethodChannelUtils.getUserType(), 5)
    } catch (error) {
      console.warn(`The user's roles are not known. ${error}`)
      this.failed = true
    }
  }
}

const AddFriend = images['icon_user_add_friend.png']

/** All whom the user knows in the chat. */
export const CommunityContractView = page(
  (_: object) => new CommunityContractViewState(),
  ({ tabs, hasCustomers, failed, load }) => (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar
        title={localized('title_contacts')}
        centerTitle
        useLargeTitle={false}
        actions={
          <AppBarButton aria-label={localized('添加好友')} onClick={() => void openAddFriendPage()}>
            <AddFriend className="size-24" />
          </AppBarButton>
        }
      />
      <SearchButton />
      <CommonStateView data={hasCustomers} failed={failed} onRetry={load}>
        {(hasCustomers) => <Lists tabs={tabs} hasCustomers={hasCustomers} />}
      </CommonStateView>
    </main>
  ),
)

const Lists = observer(({ tabs, hasCustomers }: { tabs: TabController; hasCustomers: boolean }) => {
  const lists: Tab[] = [
    { name: 'friend', title: localized('contract_title_msg'), page: <CommunityContractFriends /> },
    { name: 'group', title: localized('contract_title_group'), page: <CommunityContractGroup type="group" /> },
    { name: 'topic', title: localized('contract_title_topic'), page: <CommunityContractGroup type="topic" /> },
  ]
  if (hasCustomers)
    lists.splice(1, 0, { name: 'customer', title: localized('客户'), page: <CommunityContractCustomer /> })
  return (
    <>
      <QVCommonTabBar tabs={tabs} data={lists.map(({ title }) => title)} className="shrink-0" />
      <CommonTabBarView tabs={tabs}>
        {lists.map(({ name, page }) => (
          <Fragment key={name}>{page}</Fragment>
        ))}
      </CommonTabBarView>
    </>
  )
})
