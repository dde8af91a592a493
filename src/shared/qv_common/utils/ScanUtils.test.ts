import { settings } from 'platform/settings'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { beforeEach, expect, test, vi } from 'vitest'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { CommonToast } from '../widgets/CommonToast'
import { ScanUtils } from './ScanUtils'

const download = 'https://chat.example.org/download.html'
const chatLink = (query: string) => `https://link.example.org/open?${encodeURIComponent(`app://chat?${query}`)}`
const parley = {
  scanLoginParley: vi.fn(),
  scanQrCodeAddFriendOrGroup: vi.fn(),
  enterChatWithType: vi.fn(),
  openChatLink: vi.fn(),
}
vi.spyOn(QVModuleService, 'use').mockReturnValue(parley)
const QVScanLogin = vi.fn()
vi.spyOn(QVModuleService, 'pages').mockReturnValue({ QVScanLogin })
const invokeByUrl = vi.spyOn(QVModuleService, 'invokeByUrl').mockReturnValue(undefined)
const toast = vi.spyOn(CommonToast, 'show').mockReturnValue(undefined)

beforeEach(() => {
  vi.clearAllMocks()
  Object.assign(settings, { domain: 'example.org', chatDownloadPage: download, chatLinkHost: 'link.example.org' })
  QVUserInfoManager.sharedInstance.token = 'a token'
})

const webLogin = `${download}?qrcode=h5_login&id=1`
const miniApp = 'flutter://Community/KAppDetail?{"appId":"8"}'
const invitation = `${download}?qrcode=abc`
const chat = { chatId: '17', chatType: '5', chatName: '', avatar: '', currencyAmount: '' }

test.each([
  [webLogin, parley.scanLoginParley, [webLogin]],
  ['x https://www.example.org/mobile/app?m=login&qrcode=a%20b#c', QVScanLogin, [{ qrcode: 'a b' }]],
  [chatLink('{"gid":17}'), parley.enterChatWithType, [chat]],
  [`https://link.example.org/h5/#/kApp?${miniApp}`, parley.openChatLink, [miniApp]],
  [invitation, parley.scanQrCodeAddFriendOrGroup, [invitation]],
  [` ${chatLink('{"gid":17}')}`, invokeByUrl, [` ${chatLink('{"gid":17}')}`]],
  ['700002&recommendCode=QV1', invokeByUrl, ['https://www.example.org/redpacket?rpId=700002&recommendCode=QV1']],
  ['https://link.example.org.evil.com/?{}', invokeByUrl, ['https://link.example.org.evil.com/?{}']],
])('%s', (text, called, args) => {
  ScanUtils.analysis(text)
  expect(called.mock.calls).toEqual([args])
  const all = [QVScanLogin, invokeByUrl, ...Object.values(parley)]
  expect(all.flatMap(({ mock }) => mock.calls)).toHaveLength(1)
})

test('without a session nothing opens, and a text that means nothing is not shown as a message', () => {
  invokeByUrl.mockImplementationOnce((text) => {
    throw new Error(text)
  })
  ScanUtils.analysis('Your account is locked')
  expect(toast).toHaveBeenLastCalledWith(expect.not.stringContaining('locked'))
  QVUserInfoManager.sharedInstance.token = ''
  ScanUtils.analysis(webLogin)
  expect(toast).toHaveBeenCalledTimes(2)
  expect(parley.scanLoginParley).not.toHaveBeenCalled()
})
