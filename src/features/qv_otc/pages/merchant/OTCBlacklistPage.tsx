import { format } from 'date-fns/format'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getBlackUsers, type QVOtcBlackUserModel } from '../../calls/people'
import { OTCAvatar } from '../../widgets/OTCAvatar'
import { blacklisting } from './blacklisting'

const Delete = images['icon_delete.png']

const pageSize = 10

export class OTCBlacklistPageState extends PageState {
  readonly list = new PagedList(({ pageIndex }) => getBlackUsers({ pageNo: pageIndex, pageSize: String(pageSize) }), {
    pageSize,
    idOf: ({ userId }) => userId,
    followsMoney: false,
  })

  async remove({ userId }: QVOtcBlackUserModel): Promise<void> {
    if (await blacklisting(userId)) await this.list.onRefresh()
  }
}

/** The people with whom the user doesn't trade. */
export const OTCBlacklistPage = page(
  () => new OTCBlacklistPageState(),
  (page) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('block.blocked_accounts')} useLargeTitle={false} centerTitle />
      <div className="min-h-0 flex-1 overflow-y-auto">
        <PagedListView list={page.list}>
          {(user) => <BlackUser key={user.userId} user={user} onRemove={() => page.remove(user)} />}
        </PagedListView>
      </div>
    </main>
  ),
)

const BlackUser = observer(({ user, onRemove }: { user: QVOtcBlackUserModel; onRemove: () => void }) => {
  const { nickName, headImg, createTime } = user
  return (
    <div className="mx-16 flex h-72 items-center gap-12 border-dark04 border-b">
      <OTCAvatar name={nickName} url={headImg} className="size-36 text-16" />
      <div className="min-w-0 flex-1">
        <p className="truncate text-16 text-white01">{nickName}</p>
        <p className="text-12 text-gray02">
          {localized('block.blocked_time')}：{format(createTime, 'yyyy-MM-dd')}
        </p>
      </div>
      <button
        type="button"
        aria-label={`${localized('解除拉黑')} ${nickName}`}
        className="-mr-14 grid size-48 place-items-center text-gray02"
        onClick={onRemove}
      >
        <Delete className="size-20" />
      </button>
    </div>
  )
})
