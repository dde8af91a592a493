import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonTabsPage } from 'qv_common/widgets/CommonTabsPage'
import { useEffect } from 'react'
import { localized } from '../../assets/localized'
import { ContractWidget } from '../../widgets/ContractWidget'
import { ContactChoice, type ContractSelectFunction, type Roster } from './ContactChoice'

interface Props {
  selectFunction: ContractSelectFunction
  close: () => void
}

/** For those who serve customers, who have a list of their own. */
export const CommunityContractChoose = page(
  ({ selectFunction, close }: Props) => new ContactChoice(selectFunction, close, 'CommunityContractChoose'),
  (page) => {
    const actions = <Done page={page} />
    return (
      <CommonTabsPage
        title={localized('选择联系人')}
        tabs={page.tabs}
        fixed
        data={[
          {
            name: 'friend',
            title: localized('contract_title_msg'),
            page: <People roster={page.friends} />,
            actions,
          },
          { name: 'customer', title: localized('客户'), page: <People roster={page.customers} />, actions },
        ]}
      />
    )
  },
)

export const CommunityContractSelectDefault = page(
  ({ selectFunction, close }: Props) => new ContactChoice(selectFunction, close),
  (page) => (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar title={localized('选择联系人')} actions={<Done page={page} />} />
      <div className="min-h-0 flex-1">
        <People roster={page.friends} />
      </div>
    </main>
  ),
)

const Done = observer(({ page }: { page: ContactChoice }) => (
  <AppBarButton className="font-bold text-16 text-red" onClick={page.onCompleted}>
    {localized('完成')}
  </AppBarButton>
))

const People = observer(function People({ roster }: { roster: Roster }) {
  const { contactList, failed, load, selectedList, toggle } = roster
  useEffect(() => void load(), [load])
  return (
    <CommonStateView data={contactList} failed={failed} onRetry={load} emptyText={localized('no_contacts_added')}>
      {(people) => <ContractWidget data={people} selected={selectedList} onTap={toggle} />}
    </CommonStateView>
  )
})
