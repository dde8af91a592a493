import { observer } from 'mobx-react-lite'
import { CommonButton } from './CommonButton'

export const Example = observer(() => (
  <>
    <CommonButton buttonSize="BIGGER">Bigger</CommonButton>
    <CommonButton buttonSize="BIG">Big</CommonButton>
    <div className="flex flex-wrap items-center gap-12">
      <CommonButton>Normal</CommonButton>
      <CommonButton buttonSize="SMALL">Small</CommonButton>
      <CommonButton buttonSize="SMALLER">Smaller</CommonButton>
    </div>
    <div className="flex gap-12 *:w-0 *:flex-1">
      <CommonButton look="gray">Gray</CommonButton>
      <CommonButton look="clear">Clear</CommonButton>
      <CommonButton disabled>Disabled</CommonButton>
      <CommonButton>A long label</CommonButton>
    </div>
    <div className="flex gap-12 *:w-0 *:flex-1">
      <CommonButton className="bg-up">Buy</CommonButton>
      <CommonButton className="bg-down">Sell</CommonButton>
    </div>
  </>
))
