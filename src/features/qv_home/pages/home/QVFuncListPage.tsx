import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { localized } from '../../assets/localized'
import type { FuncKind } from '../../model/home'
import { QVFuncGridView } from './QVFuncGridView'

/** All functions, by kinds. */
export const QVFuncListPage = observer(({ typeFuncList }: { typeFuncList: readonly FuncKind[] }) => (
  <CommonPage title={localized('应用')} centerTitle useLargeTitle={false} className="px-15 pb-44">
    {typeFuncList.map(
      ({ type, funcList }, index) =>
        funcList && (
          <section key={index}>
            <h2 className="border-dark04 border-b py-8 font-medium text-16 text-gray02">{type}</h2>
            <QVFuncGridView funcList={funcList} className="gap-y-32 pt-19 pb-36" />
          </section>
        ),
    )}
  </CommonPage>
))
