import { settings } from 'platform/settings'
import { me, say, userId } from './engine'

// How the client reaches the chat product's server, and how a red packet it has sent gets into the chat.

export const getBaseUrl = () => `https://${settings.cssIp}/parley/sdk`
export const getProxyAddress = () => ''
export const getHeaders = () => JSON.stringify({ 'chat-user': userId() })
export const getReceiveTimeout = () => 15
export const getImageDownloadUrl = () => `https://${settings.cssIp}/parley/download`
export async function getUserInfo() {
  const { roles, medal } = await me()
  return JSON.stringify({ user_uid: userId(), userType: roles, showLabelIndex: medal, token: userId() })
}

interface Sent {
  chaterId: string
  redEnvelopeId: string
  redPacketDesc: string
}
export const addRedPacketMessage = async ({ chaterId, redEnvelopeId, redPacketDesc }: Sent) => {
  await say(chaterId, { text: redPacketDesc, packet: redEnvelopeId }, redEnvelopeId)
  return ''
}
