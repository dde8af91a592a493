import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { images as commonImages } from 'qv_common/assets/images'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../assets/localized'
import { KLineIntervalsDefaultConfig, QVKLineType } from '../../model/QVKLineType'
import { changeKLinePreferences, klinePreferences } from '../../stores/KLinePreferenceModel'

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
  (_: { close: () => void }) => new IntervalsState(),
  (state, { close }) => (
    <CommonPage
      title={localized('时间周期')}
      useLargeTitle={false}
      centerTitle
      className="px-15"
      footer={
        <>
          <CommonButton
            look="gray"
            onClick={() => {
              state.chosen = KLineIntervalsDefaultConfig.defaultConfig()
            }}
          >
            {localized('重置')}
          </CommonButton>
          <CommonButton
            disabled={state.chosen.length !== most}
            onClick={() => {
              changeKLinePreferences({ klineTypeList: state.chosen.toSorted(QVKLineType.compare) })
              close()
            }}
          >
            {localized('确认')}
          </CommonButton>
        </>
      }
    >
      <h2 className="flex h-44 items-center text-14 text-gray02">
        {localized('周期展示')}({state.chosen.length}/{most})
      </h2>
      <div className="grid grid-cols-3 gap-8 pt-8">
        {KLineIntervalsDefaultConfig.supportConfig().map((type) => (
          <Interval key={QVKLineType.text(type)} type={type} state={state} />
        ))}
      </div>
    </CommonPage>
  ),
)

const Interval = observer(({ type, state }: { type: QVKLineType; state: IntervalsState }) => {
  const isChosen = state.has(type)
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      className={`relative h-32 rounded-4 border font-medium text-14 text-white01 after:absolute after:-inset-4 ${isChosen ? 'border-main bg-dark02' : 'border-transparent bg-dark03'}`}
      onClick={() => state.tap(type)}
    >
      {QVKLineType.text(type)}
      {isChosen && <Chosen className="absolute -top-7 -right-7 size-14 bg-dark02 text-main" />}
    </button>
  )
})
