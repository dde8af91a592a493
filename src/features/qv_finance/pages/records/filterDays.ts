import type { FilterDayModel } from 'qv_common/dialog/OrderFilterModel'
import { localized } from '../../assets/localized'

/** The days that the records of an account can be narrowed to. */
export const filterDays = (): FilterDayModel[] => [
  { title: localized('最近'), dayOffsets: [2, 0], dataType: 0, isEditable: false },
  { title: localized('更多'), dayOffsets: [90, 0], dataType: 1, isEditable: true },
]
