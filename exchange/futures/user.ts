import type { Method } from '../call'
import { contractUser } from '../shared/contractUser'

export const hasAgreeProtocol: Method = (call) => contractUser(call).agreesToContracts

export const agreeProtocol: Method = (call) => {
  contractUser(call).agreesToContracts = call.need('hasAgreeProtocol', 'true', 'false') === 'true'
  call.message = { zh: '您已同意《合约服务协议》', en: 'You have accepted the terms' }
}
