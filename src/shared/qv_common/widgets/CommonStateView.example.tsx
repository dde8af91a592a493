import { observer } from 'mobx-react-lite'
import { CommonStateView } from './CommonStateView'

const nothing = () => null

export const Example = observer(() => (
  <>
    <CommonStateView data={undefined} className="py-24">
      {nothing}
    </CommonStateView>
    <CommonStateView data={undefined} failed className="pt-24">
      {nothing}
    </CommonStateView>
    <CommonStateView data={[]} className="pt-24">
      {nothing}
    </CommonStateView>
    <CommonStateView data={[]} signedOut="noLogin" className="pt-24">
      {nothing}
    </CommonStateView>
  </>
))
