import { PageState, page } from 'platform/PageState'
import { Children, type ReactNode } from 'react'
import { CommonTabBarView } from './CommonTabBarView'
import { TabController } from './TabController'

interface Props {
  className?: string
  /** The cards. Others need a swiper with another key. */
  children: ReactNode
}

class CardSwiperState extends PageState {
  readonly tabs = new TabController()
  /** A card that was touched stays for its whole time again. */
  touches = 0

  constructor(readonly count: number) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [this.touches],
      () => {
        if (this.count < 2) return
        const timer = setInterval(() => {
          this.tabs.index = (this.tabs.index + 1) % this.count
        }, 4000)
        return () => clearInterval(timer)
      },
    )
  }
}

/** Cards side by side, moved by a finger or by themselves, with a dot for each. */
export const CardSwiper = page(
  ({ children }: Props) => new CardSwiperState(Children.toArray(children).length),
  (state, { className = '', children }) => (
    <div className={`flex flex-col ${className}`} onTouchStart={() => void state.touches++}>
      <CommonTabBarView tabs={state.tabs} className="min-h-0 flex-1">
        {children}
      </CommonTabBarView>
      {state.count > 1 && (
        <div className="flex justify-center gap-6 pt-8" aria-hidden="true">
          {Array.from({ length: state.count }, (_, index) => (
            <i key={index} className={`size-6 rounded-3 ${index === state.tabs.index ? 'bg-white01' : 'bg-dark06'}`} />
          ))}
        </div>
      )}
    </div>
  ),
)
