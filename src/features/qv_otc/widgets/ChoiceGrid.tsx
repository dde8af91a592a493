import { observer } from 'mobx-react-lite'
import { closeKeyboard } from 'platform/keyboard'
import { images } from '../assets/images'

const Check = images['icon_check_white.png']

interface Props<T> {
  options: readonly { value: T; name: string }[]
  chosen: T
  onChoice: (value: T) => void
}

/** One of several, three in a row. */
export const ChoiceGrid = observer(<T,>({ options, chosen, onChoice }: Props<T>) => (
  <div className="grid grid-cols-3 gap-10">
    {options.map(({ value, name }) => (
      <button
        key={name}
        type="button"
        aria-pressed={value === chosen}
        className={`relative min-h-40 rounded-4 border px-6 py-4 text-balance leading-tight ${name.length > 12 ? 'text-11' : 'text-14'} ${
          value === chosen ? 'border-main bg-dark03 text-white01' : 'border-transparent bg-dark03 text-gray02'
        }`}
        onClick={() => {
          closeKeyboard()
          onChoice(value)
        }}
      >
        {name}
        {value === chosen && (
          <span className="absolute -top-6 -right-6 grid size-14 place-items-center rounded-full bg-main text-label">
            <Check className="size-10" strokeWidth={3} />
          </span>
        )}
      </button>
    ))}
  </div>
))
