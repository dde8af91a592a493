import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { localized } from '../common/localized'

/** What users have to read before they move money. */
export const tellNotice = (content: string, { bgImage }: { bgImage?: string } = {}) =>
  QVCommonHintDialog.show({
    title: localized('注意'),
    content,
    bgImage,
    actionList: [QVCommonHintAction.sure(localized('好的'))],
  })
