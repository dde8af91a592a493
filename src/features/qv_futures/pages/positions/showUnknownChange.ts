import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { localized } from '../../assets/localized'

/** No answer is no refusal: the margin may have changed. To send it again might change it twice. */
export const showUnknownChange = () =>
  QVCommonHintDialog.warn({
    title: localized('调整结果未知'),
    content: localized('未收到交易所的答复，保证金可能已经调整。请先核对仓位，再决定是否重试。'),
  })
