import { observer } from 'mobx-react-lite'
import { observed } from 'platform/PageState'
import { images } from '../assets/images'
import { CommonSwitcher } from './CommonSwitcher'
import { ChoiceRows, ListLine, ListRow } from './ListRow'

const state = observed({ isOn: true, chosen: 'one' })
const options = [
  { value: 'one', title: 'One of several' },
  { value: 'other', title: 'Another one' },
]

export const Example = observer(() => (
  <div>
    <ListRow icon={images['icon_info_solid.png']} title="Leads on" value="Its value" onTap={() => {}} />
    <ListRow title="Only tells" note="With a line that explains it" value="Its value" />
    <ListRow title="Takes a switch">
      <CommonSwitcher
        aria-label="Takes a switch"
        value={state.isOn}
        onChange={(isOn) => {
          state.isOn = isOn
        }}
      />
    </ListRow>
    <ListLine />
    <ChoiceRows
      options={options}
      chosen={state.chosen}
      onChoice={(value) => {
        state.chosen = value
      }}
    />
  </div>
))
