import { settings } from 'platform/settings'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { beforeEach, expect, test, vi } from 'vitest'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { CommonToast } from '../widgets/CommonToast'
import { ScanUtils } from './ScanUtils'

const download = 'https://chat.example.org/download.html'
const chatLink = (query: string) => `https://link.example.org/open?${encodeURIComponent(`app://chat?${query}`)}`
const invoke = vi.spyOn(QVModuleService, 'invoke').mockReturnValue(undefined)
const pushPage = vi.spyOn(QVModuleService, 'pushPage').mockReturnValue(undefined)
const invokeByUrl = vi.spyOn(QVModuleService, 'invokeByUrl').mockReturnValue(undefined)
const toast = vi.spyOn(CommonToast, 'show').mockReturnValue(undefined)

beforeEach(() => {
  vi.clearAllMocks()
  Object.assign(settings, { chatDownloadPage: download, chatLinkHost: 'link.example.org' })
  QVUserInfoManager.sharedInstance.token = 'a token'
})

const webLogin = `${download}?qrcode=h5_login&id=1`
const invitation = `${download}?qrcode=abc`
const chat = { chatId: '17', chatType: '5', chatName: '', avatar: '', currencyAmount: '' }

test.each([
  [webLogin, invoke, ['qv_parley', 'scanLoginParley', webLogin]],
  [
    'x https://www.example.org/mobile/app?m=login&qrcode=a%20b#c',
    pushPage,
    ['qv_login', 'QVScanLogin', { qrcode: 'a b' }],
  ],
  [chatLink('{"gid":17}'), invoke, ['qv_parley', 'enterChatWithType', chat]],
  [invitation, invoke, ['qv_parley', 'scanQrCodeAddFriendOrGroup', invitation]],
  [` ${chatLink('{"gid":17}')}`, invokeByUrl, [` ${chatLink('{"gid":17}')}`]],
  ['https://link.example.org.evil.com/?{}', invokeByUrl, ['https://link.example.org.evil.com/?{}']],
])('%s', (text, called, args) => {
  ScanUtils.analysis(text)
  expect(called.mock.calls).toEqual([args])
  expect(invoke.mock.calls.length + pushPage.mock.calls.length + invokeByUrl.mock.calls.length).toBe(1)
})

test('without a session nothing opens, and a text that means nothing is shown', () => {
  invokeByUrl.mockImplementationOnce((text) => {
    throw new Error(text)
  })
  ScanUtils.analysis('4006381333931')
  expect(toast).toHaveBeenLastCalledWith('4006381333931')
  QVUserInfoManager.sharedInstance.token = ''
  ScanUtils.analysis(webLogin)
  expect(toast).toHaveBeenCalledTimes(2)
  expect(invoke).not.toHaveBeenCalled()
})
