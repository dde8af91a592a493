import { PageState, page } from 'platform/PageState'
import { images as commonImages } from 'qv_common/assets/images'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../common/localized'
import { changeKLinePreferences, klinePreferences } from '../../model/KLinePreferenceModel'
import { KLineIntervalsDefaultConfig, QVKLineType } from '../../model/QVKLineType'

const Chosen = commonImages['icon_selected.png']
const most = 5

class IntervalsState extends PageState {
  chosen: readonly QVKLineType[] = klinePreferences().current.klineTypeList

  has(type: QVKLineType): boolean {
    return this.chosen.some((one) => QVKLineType.equal(one, type))
  }

  tap(type: QVKLineType): void {
    if (this.has(type)) this.chosen = this.chosen.filter((one) => !QVKLineType.equal(one, type))
    else if (this.chosen.length < most) this.chosen = [...this.chosen, type]
    else CommonToast.show(localized('最多选择5个时间周期，可以取消已选择再修改'))
  }
}

/** Which intervals stand above the chart. */
export const QVKLinePreferenceIntervalsSetting = page(
  (_: { onDone: () => void }) => new IntervalsState(),
  (state, { onDone }) => (
    <main className="flex h-full flex-col bg-dark02 text-white02">
      <CommonAppBar title={localized('时间周期')} useLargeTitle={false} centerTitle />
      <h2 className="flex h-44 shrink-0 items-center px-15 text-14 text-gray02">
        {localized('周期展示')}({state.chosen.length}/{most})
      </h2>
      <div className="grid min-h-0 flex-1 grid-cols-3 content-start gap-8 overflow-y-auto px-15 pt-8">
        {KLineIntervalsDefaultConfig.supportConfig().map((type) => {
          const isChosen = state.has(type)
          return (
            <button
              key={`${type.value}${type.type}`}
              type="button"
              aria-pressed={isChosen}
              className={`relative h-32 rounded-4 border font-medium text-14 text-white01 after:absolute after:-inset-4 ${isChosen ? 'border-main bg-dark02' : 'border-transparent bg-dark03'}`}
              onClick={() => state.tap(type)}
            >
              {QVKLineType.text(type)}
              {isChosen && <Chosen className="absolute -top-7 -right-7 size-14 bg-dark02 text-main" />}
            </button>
          )
        })}
      </div>
      <footer className="flex shrink-0 gap-12 px-15 pt-12 pb-[max(12px,var(--foot))]">
        <CommonButton
          look="gray"
          className="w-auto flex-1"
          onClick={() => {
            state.chosen = KLineIntervalsDefaultConfig.defaultConfig()
          }}
        >
          {localized('重置')}
        </CommonButton>
        <CommonButton
          className="w-auto flex-1"
          disabled={state.chosen.length !== most}
          onClick={() => {
            changeKLinePreferences({ klineTypeList: state.chosen.toSorted(QVKLineType.compare) })
            onDone()
          }}
        >
          {localized('确认')}
        </CommonButton>
      </footer>
    </main>
  ),
)
