import { observed } from 'platform/PageState'
import { QVLoginUtils } from 'qv_common/utils/QVLoginUtils'
import { TextController } from 'qv_common/widgets/TextController'
import { phoneFormat } from 'qv_common/widgets/textFormats'
import { Localized } from 'qv_localizable/Localized'
import { localized } from '../assets/localized'
import { chooseCountry } from '../openPages'

/** The e-mail address or phone number under which somebody is known, or wants to be. */
export class LoginAccount {
  isPhone = false
  countryCode = Localized.language === 'zh' ? '+86' : '+001'
  /** The flag of a chosen country. */
  countryImage = ''
  readonly email: TextController
  readonly phone = new TextController({
    check: (text) => (QVLoginUtils.isValidatePhone(text, this.countryCode) ? '' : localized('phone_invalidate_tips')),
  })

  /** Who signs in may have a name of an older kind in place of an address. */
  constructor({ takesAnyEmail = false } = {}) {
    const isGood = (text: string) => takesAnyEmail || QVLoginUtils.isValidateEmail(text)
    this.email = new TextController({ check: (text) => (isGood(text) ? '' : localized('email_invalidate_tips')) })
    observed(this)
  }

  get field(): TextController {
    return this.isPhone ? this.phone : this.email
  }

  get text(): string {
    return this.field.text
  }

  get isValid(): boolean {
    return this.field.isValid
  }

  /** Where a code goes. */
  get receiver() {
    return { [this.isPhone ? 'phone' : 'email']: this.text, countryCode: this.countryCode }
  }

  /** From the address to the number and back; the field that is left begins anew. */
  swap(): void {
    this.field.unfocus()
    this.field.text = ''
    this.field.tips = ''
    this.isPhone = !this.isPhone
  }

  /** Tells whether one was chosen. */
  async chooseCountry(): Promise<boolean> {
    const country = await chooseCountry()
    if (!country?.code) return false
    this.countryCode = country.code
    this.countryImage = country.icon
    if (this.phone.text) {
      this.phone.text = phoneFormat(country.code)(this.phone.text) ?? ''
      this.phone.validate()
    }
    return true
  }
}
