import { when } from 'mobx'
import type { PageState } from 'platform/PageState'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { localized } from '../assets/localized'

/** What users have to read before they move money. */
export const tellNotice = (content: string, { bgImage }: { bgImage?: string } = {}) =>
  QVCommonHintDialog.show({
    title: localized('注意'),
    content,
    bgImage,
    actionList: [QVCommonHintAction.sure(localized('好的'))],
  })

/** The same, when the user is on the page that it is about, if that still shows it: it may come late. */
export async function tellNoticeOn(
  page: PageState,
  isShown: () => boolean,
  ...notice: Parameters<typeof tellNotice>
): Promise<void> {
  await when(() => page.visible || !page.mounted)
  if (page.mounted && isShown()) await tellNotice(...notice)
}
