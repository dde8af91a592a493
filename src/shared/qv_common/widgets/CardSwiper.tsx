import { page } from 'platform/PageState'
import { Children, type ReactNode } from 'react'
import { CommonTabBarView } from './CommonTabBarView'
import { TabController } from './TabController'
import { TurningState } from './TurningState'

interface Props {
  className?: string
  /** The cards. Others need a swiper with another key. */
  children: ReactNode
}

class CardSwiperState extends TurningState {
  readonly tabs = new TabController()

  constructor(readonly count: number) {
    super()
  }

  override turn(): void {
    this.tabs.index = (this.tabs.index + 1) % this.count
  }
}

/** Cards side by side, moved by a finger or by themselves, with a dot for each. */
export const CardSwiper = page(
  ({ children }: Props) => new CardSwiperState(Children.toArray(children).length),
  (state, { className = '', children }) => (
    <div className={`flex flex-col ${className}`} {...state.holds}>
      <CommonTabBarView tabs={state.tabs} areCards className="min-h-0 flex-1">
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
