import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'

/** The user may withdraw to addresses of the white list only. */
export const isWhiteMode = (): boolean => QVUserInfoManager.sharedInstance.user.addressWhiteMode === 'true'
