import { observer } from 'mobx-react-lite'
import { images as commonImages } from 'qv_common/assets/images'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { localized } from '../../common/localized'
import { QVKLinePreferenceHeightPage } from './QVKLinePreferenceHeightPage'
import { QVKLinePreferenceIntervalsSetting } from './QVKLinePreferenceIntervalsSetting'

const Right = commonImages['icon_right_arrow_big.png']

/** What can be set of the charts. */
export const QVKLinePreferenceMainPage = observer(() => (
  <main className="flex h-full flex-col bg-dark02 text-white02">
    <CommonAppBar title={localized('图表设置')} useLargeTitle={false} centerTitle />
    <Entry
      title={localized('图表高度')}
      onTap={() => void pushPage('QVKLinePreferenceHeightPage', () => <QVKLinePreferenceHeightPage />)}
    />
    <Entry
      title={localized('时间周期')}
      onTap={() =>
        void pushPage('QVKLinePreferenceIntervalsSetting', (close) => (
          <QVKLinePreferenceIntervalsSetting onDone={() => close()} />
        ))
      }
    />
  </main>
))

const Entry = observer(({ title, onTap }: { title: string; onTap: () => void }) => (
  <button
    type="button"
    className="mx-15 flex h-64 items-center justify-between border-dark04 border-b text-16"
    onClick={onTap}
  >
    {title}
    <Right className="size-16 text-gray02" />
  </button>
))
