import { PageState, page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import { localized } from '../../assets/localized'

const ways = {
  2: ['市价委托2', '市价平仓提示'],
  11: ['对手价1挡', '撤销原有平仓单，按照对手价1档价格委托快速平仓。'],
  12: ['对手价5挡', '撤销原有平仓单，按照对手价5档价格委托快速平仓。'],
} as const
type Way = `${keyof typeof ways}`

class InstantCloseState extends PageState {
  selectedType: Way = '2'
}

interface Props {
  /** Ends with the code of the way that was chosen. */
  close: (way?: Way) => void
}

/** How all positions of a market are to be closed at once. */
export const InstantCloseDialog = page(
  (_: Props) => new InstantCloseState(),
  (page, { close }) => (
    <section
      aria-label={localized('一键平仓')}
      className="w-300 rounded-12 bg-cover bg-dark02 p-20 text-14"
      style={{ backgroundImage: `url("${contractBackground()}")` }}
    >
      {(Object.keys(ways) as Way[]).map((way) => {
        const isChosen = way === page.selectedType
        const [title, description] = ways[way]
        return (
          <label key={way} className="block py-8">
            <span className={`flex items-center gap-8 ${isChosen ? 'text-main' : 'text-gray02'}`}>
              <input
                type="radio"
                name="way"
                className="size-16 accent-main"
                checked={isChosen}
                onChange={() => {
                  page.selectedType = way
                }}
              />
              {localized(title)}
            </span>
            {isChosen && <span className="mt-4 block pl-24 text-12 text-gray02">{localized(description)}</span>}
          </label>
        )
      })}
      <div className="mt-16 grid grid-cols-2 gap-10">
        <CommonButton look="gray" className="w-full" onClick={() => close()}>
          {commonLocalized('cancel')}
        </CommonButton>
        <CommonButton className="w-full" onClick={() => close(page.selectedType)}>
          {localized('确认')}
        </CommonButton>
      </div>
    </section>
  ),
)
