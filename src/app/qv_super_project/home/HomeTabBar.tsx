import { observer } from 'mobx-react-lite'
import type { HomeTab } from 'qv_module_service/homeTabs'
import { images } from '../assets/images'
import { localized } from '../common/localized'

const tabs = [
  { tab: 'home', title: '首页', icon: 'home_tab_selected_anim.json' },
  { tab: 'trans', title: '交易', icon: 'trans_tab_selected_anim.json' },
  { tab: 'diff', title: '合约', icon: 'future_tab_selected_anim.json' },
  { tab: 'finance', title: '资产', icon: 'finance_tab_selected_anim.json' },
  { tab: 'message', title: '信息', icon: 'small_community_tab_selected_anim.json' },
] as const

export const titleId = (tab: HomeTab) => `home-tab-${tab}`

interface Props {
  chosen: HomeTab
  /** How often a tab was chosen: each time its icon moves once. */
  moves: number
  unread: number
  onChoice: (tab: HomeTab) => void
}

export const HomeTabBar = observer(({ chosen, moves, unread, onChoice }: Props) => (
  <nav className="relative z-1 border-dark04/60 border-t bg-dark02 pb-(--foot) typing:hidden">
    <div role="tablist" aria-label={localized('主菜单')} className="grid grid-cols-5">
      {tabs.map(({ tab, title, icon }) => {
        const Icon = images[icon]
        const selected = tab === chosen
        return (
          <button
            key={tab}
            id={titleId(tab)}
            type="button"
            role="tab"
            aria-selected={selected}
            className={`flex h-52 flex-col items-center justify-center gap-2 text-10 transition-colors ${selected ? 'font-medium text-red' : 'text-gray01'}`}
            onClick={() => onChoice(tab)}
          >
            <span
              key={selected ? moves : 0}
              className={`relative ${selected && moves ? 'transition duration-400 ease-[cubic-bezier(0.34,1.8,0.64,1)] starting:scale-75 starting:translate-y-2' : ''}`}
            >
              <Icon className={`size-24 stroke-[1.75] ${selected ? 'fill-current/20' : 'fill-transparent'}`} />
              {tab === 'message' && unread > 0 && <Unread count={unread} />}
            </span>
            {localized(title)}
          </button>
        )
      })}
    </div>
  </nav>
))

const Unread = observer(({ count }: { count: number }) => (
  <span className="absolute -top-3 left-14 h-14 min-w-14 rounded-7 bg-main px-4 text-center text-10 text-label leading-14 outline-2 outline-dark02">
    {count > 99 ? '99+' : count}
  </span>
))
