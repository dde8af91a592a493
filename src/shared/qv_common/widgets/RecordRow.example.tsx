import { observer } from 'mobx-react-lite'
import { Reached, RecordRow } from './RecordRow'

const lines = [
  ['Amount', <Reached key="amount" value="0.5" of="2" />],
  ['Address', '0x71C7656EC7ab88b098defB751B7401B5f6d8976F'],
] as const

export const Example = observer(() => (
  <div className="-mx-15">
    <RecordRow title="Opens its details" time="2026-01-02 03:04" lines={lines} onTap={() => {}} />
    <RecordRow title="Tells all" time="2026-01-02 03:04" lines={lines} />
  </div>
))
