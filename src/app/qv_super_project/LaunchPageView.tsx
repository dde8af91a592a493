import { PageState, page } from 'platform/PageState'
import { HomeTabbarScaffold } from './home/HomeTabbarScaffold'
import { startUp } from './startUp'

class LaunchPageViewState extends PageState {
  override initState(): void {
    const show = (opening: boolean) => {
      startUp.opening = opening
    }
    show(true)
    const timer = setTimeout(show, 2000, false)
    this.own(() => clearTimeout(timer))
    this.own(() => show(false))
  }
}

/** The short opening on iOS, out of which the home screen fades in. */
export const LaunchPageView = page(
  () => new LaunchPageViewState(),
  () => (
    <div className="h-full bg-dark02">
      {startUp.opening ? (
        <svg
          viewBox="0 0 120 120"
          fill="none"
          strokeWidth="7"
          strokeLinecap="round"
          strokeLinejoin="round"
          className="mx-auto h-full w-120"
          role="img"
          aria-label="QV"
        >
          {/* A Q around a rising V: both draw themselves. */}
          {['M102 57A42 42 0 1 1 71 22', 'M40 50 58 78 101 20M82 19h20v20'].map((line, index) => (
            <path
              key={line}
              d={line}
              pathLength="1"
              strokeDasharray="1 1"
              className={`transition-[stroke-dashoffset] duration-900 ease-in-out [stroke-dashoffset:0] starting:[stroke-dashoffset:1] ${index ? 'stroke-white01 delay-500' : 'stroke-main'}`}
            />
          ))}
        </svg>
      ) : (
        <div className="h-full transition-opacity duration-500 starting:opacity-0">
          <HomeTabbarScaffold />
        </div>
      )}
    </div>
  ),
)
