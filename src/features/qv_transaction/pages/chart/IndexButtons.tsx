import { observer } from 'mobx-react-lite'
import { assistIndexTypes, type KLineChoice, masterIndexTypes } from './KLineChoice'

/** The names of the indexes; those chosen are strong, and another tap turns one off. */
export const IndexButtons = observer(({ choice, className }: { choice: KLineChoice; className: string }) => {
  const button = (name: string, isChosen: boolean, onTap: () => void) => (
    <button
      key={name}
      type="button"
      aria-pressed={isChosen}
      className={`h-40 shrink-0 px-8 text-12 ${isChosen ? 'text-white01' : 'text-gray02'}`}
      onClick={onTap}
    >
      {name.toUpperCase()}
    </button>
  )
  return (
    <div className={`flex items-center ${className}`}>
      {masterIndexTypes.map((type) =>
        button(type, type === choice.masterIndexType, () => choice.masterIndexConfigOnTap(type)),
      )}
      <i className="size-3 shrink-0 rounded-2 bg-dark05" />
      {assistIndexTypes.map((type) =>
        button(type, type === choice.assistIndexType, () => choice.assistIndexConfigOnTap(type)),
      )}
    </div>
  )
})
