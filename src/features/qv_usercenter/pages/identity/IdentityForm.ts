import { observed } from 'platform/PageState'
import { currentUserId } from 'qv_common/model/currentUser'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { TextController } from 'qv_common/widgets/TextController'
import type { CertificateType, KYCAuthResult } from '../../model/KYCAuthResult'
import type { Country } from './countries'

/** All that a user fills in to be verified. */
export class IdentityForm {
  readonly userId = currentUserId()
  readonly name = new TextController()
  readonly number = new TextController()
  country: Country
  /** Of the chosen document, by its sides. */
  photos: readonly (File | undefined)[] = []
  private chosen: CertificateType = 0

  constructor(record: KYCAuthResult, country: Country) {
    this.name.text = record.realName
    this.number.text = record.cardId
    this.country = country
    observed(this)
  }

  /** At home an identity card is the only document. */
  get types(): CertificateType[] {
    return this.country.countryCode === '+86' ? [0] : [0, 3, 4]
  }

  get type(): CertificateType {
    return this.types.includes(this.chosen) ? this.chosen : 0
  }

  choose(type: CertificateType): void {
    this.chosen = type
  }
}

let left: IdentityForm | undefined
let endWatch = () => {}

function forget(): void {
  endWatch()
  left = undefined
}

/**
 * The session has ended in the middle. Who signs in again goes on with the form. It is gone as soon as anybody else signs
 * in, and with the next log-out.
 */
export function leaveForm(form: IdentityForm): void {
  forget()
  left = form
  endWatch = QVUserInfoManager.sharedInstance.addObserver({
    didLoginSuccess({ userId }) {
      if (userId !== form.userId) forget()
    },
    didLogout: forget,
  })
}

export function takeLeftForm(): IdentityForm | undefined {
  const form = left
  forget()
  return form?.userId === currentUserId() ? form : undefined
}
