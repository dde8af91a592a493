import { SearchX } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'

/** Stands where a page is asked for that its module does not have. On a page of its own it has the way back. */
export const NotFound = observer(({ name, isPage }: { name: string; isPage?: boolean }) => (
  <main className="flex h-full flex-col bg-dark01">
    {isPage && <CommonAppBar useLargeTitle={false} />}
    <div className="flex grow flex-col items-center justify-center gap-16 p-32 text-center text-14 text-gray02">
      <SearchX className="size-48 stroke-[1.25] text-dark05" />
      <p>{name} NOT FOUND</p>
    </div>
  </main>
))
