import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import type { ReactNode } from 'react'
import { localized } from '../assets/localized'

// Only a button closes these: they stand between a user and money.

export const notice = (content: string): Promise<unknown> =>
  QVCommonHintDialog.show({
    title: localized('system.alertDialogLabel'),
    content,
    barrierDismissible: false,
    actionList: [QVCommonHintAction.sure(localized('confirm.know'))],
  })

/** Ends with true when the user goes on, and with nothing when the phone's back has closed it: no button was tapped. */
export const ask = (content: ReactNode, goOn: string, turnBack = localized('common.dialog_cancel')) =>
  QVCommonHintDialog.show<boolean>({
    title: localized('system.alertDialogLabel'),
    contentView: content,
    barrierDismissible: false,
    isRowAction: true,
    actionList: [
      { title: () => turnBack, style: 'gray', onTap: (close) => close(false) },
      QVCommonHintAction.sure(goOn, { onTap: (close) => close(true) }),
    ],
  })
