import { observer } from 'mobx-react-lite'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { ChatMethodChannelUtils } from '../calls/ChatMethodChannelUtils'

const Search = images['icon_chat_search.png']

/** Opens the native search of the chat. */
export const SearchButton = observer(() => (
  <button
    type="button"
    className="mx-16 my-8 flex h-32 shrink-0 items-center justify-center gap-8 rounded-16 bg-dark03 text-14 text-gray02 pressed:opacity-60"
    onClick={ChatMethodChannelUtils.gotoSearch}
  >
    <Search className="size-16" />
    {localized('搜索')}
  </button>
))
