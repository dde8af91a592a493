import { copy } from 'qv_common/utils/copy'
import { localized } from '../assets/localized'

/** Copies a text and says so. */
export const copied = (text: string): Promise<void> => copy(text, localized('复制成功'))
