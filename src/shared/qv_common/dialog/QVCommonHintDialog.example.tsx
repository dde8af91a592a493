import { observer } from 'mobx-react-lite'
import { CommonButton } from '../widgets/CommonButton'
import { CommonToast } from '../widgets/CommonToast'
import { QVLoading } from '../widgets/QVLoading'
import { CommonOrderFilter } from './CommonOrderFilter'
import { DatePicker } from './DatePicker'
import { QVActionDialog } from './QVActionDialog'
import { QVCommonHintAction, QVCommonHintDialog } from './QVCommonHintDialog'

const content = 'What the dialog says, over two lines or more.'
const actionList = [QVCommonHintAction.cancel(), QVCommonHintAction.sure('A longer answer')]
const items = ['One', 'Two', 'Three'].map((text) => ({ text, identify: text }))

const dialogs: Record<string, () => unknown> = {
  Notice: () => QVCommonHintDialog.show({ title: 'Title', content }),
  Answers: () => QVCommonHintDialog.show({ title: 'Title', content, actionList }),
  Question: () => QVCommonHintDialog.showDefaultWithIcon({ content }),
  Actions: () => QVActionDialog.show(items, 'Two'),
  Date: () => DatePicker.showDatePicker({ title: 'A day', currentTime: new Date(), maxTime: new Date() }),
  Filter: () => CommonOrderFilter.show(),
  Toast: () => CommonToast.show('Saved', { toastType: 'success' }),
  Loading: () => {
    QVLoading.show()
    setTimeout(() => QVLoading.dismiss(), 2000)
  },
}

export const Example = observer(() => (
  <div className="grid grid-cols-3 gap-12 *:w-full">
    {Object.entries(dialogs).map(([name, open]) => (
      <CommonButton key={name} look="gray" onClick={() => void open()}>
        {name}
      </CommonButton>
    ))}
  </div>
))
