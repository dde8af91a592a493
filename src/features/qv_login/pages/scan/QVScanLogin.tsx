import { page } from 'platform/PageState'
import { done, record, text } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { General } from 'qv_common/network/General'
import { Attempt } from 'qv_common/utils/Attempt'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

interface Props {
  /** What the other client shows. */
  qrCode: string
  close: () => void
}

const shown = { showMessageToast: true }

export class QVScanLoginState extends BasePageState {
  readonly routeName = 'QVScanLogin'
  readonly attempt = new Attempt()
  #userOpenId = ''

  constructor(private readonly asked: Props) {
    super()
  }

  override initState(): void {
    void this.#requestLoginByQrcode('1')
  }

  /** Tells whether the exchange took it. */
  async #requestLoginByQrcode(type: '1' | '2' | '3'): Promise<boolean> {
    this.#userOpenId ||=
      (await General.ask('vip', 'getUserOpenId', {}, record({ userOpenId: text }), shown))?.userOpenId ?? ''
    if (!this.#userOpenId || !this.mounted) return false
    const params = { uid: this.#userOpenId, type, qrcode: this.asked.qrCode }
    return (await General.ask('vip', 'loginByQrcode', params, done, shown)) ?? false
  }

  readonly answer = (type: '2' | '3') =>
    this.attempt.run(async () => {
      if (await this.#requestLoginByQrcode(type)) this.asked.close()
    })
}

const Picture = images['icon_scan_login_hint_img.png']

/** Lets another client of the exchange in, or turns it away. */
export const QVScanLogin = page(
  (asked: Props) => new QVScanLoginState(asked),
  (page) => (
    <CommonPage
      title={localized('scan_login')}
      className="items-center px-24 text-center"
      footer={
        <>
          <CommonButton look="gray" disabled={page.attempt.isRunning} onClick={() => page.answer('3')}>
            {commonLocalized('cancel')}
          </CommonButton>
          <CommonButton disabled={page.attempt.isRunning} onClick={() => page.answer('2')}>
            {commonLocalized('confirm')}
          </CommonButton>
        </>
      }
    >
      <Picture className="mt-80 size-80 text-main" strokeWidth={1.2} />
      <h2 className="mt-20 text-20 text-white02">{localized('scan_login_confirm')}</h2>
      <p className="mt-12 text-balance text-14 text-gray02">{localized('scan_login_hint')}</p>
    </CommonPage>
  ),
)
