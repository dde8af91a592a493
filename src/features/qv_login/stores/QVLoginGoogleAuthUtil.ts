import { observed } from 'platform/PageState'
import { or, record, textOrEmpty, whole } from 'platform/read'
import { General } from 'qv_common/network/General'

const GoogleVerifyStatus = record({
  /** When the request was made. */
  addTimeShow: textOrEmpty,
  /** The reviewer's remark. */
  memo: textOrEmpty,
  /** 0 under review, 1 refused, 2 none: the form is open. */
  status: or(whole, 2),
})
/** Where a user's request for another authenticator stands. */
type GoogleVerifyStatus = ReturnType<typeof GoogleVerifyStatus>

const none = GoogleVerifyStatus({})

class GoogleAuthUtil {
  status: GoogleVerifyStatus = none
  #userId = ''

  /** Asks anew. After a failure the last answer for the same user counts. */
  async getVerifyUserInfo(userId: string, token: string): Promise<void> {
    if (userId !== this.#userId) this.status = none
    this.#userId = userId
    const params = { type: '2', userId, token }
    const status = await General.ask('user', 'getVerifyUserInfo', params, or(GoogleVerifyStatus, undefined), {
      showLoading: true,
      showErrorToast: true,
      asGuest: true,
    })
    if (status && userId === this.#userId) this.status = status
  }

  /** After a refusal the user may fill in the form again. */
  applyAgain(): void {
    this.status = { ...this.status, status: 2 }
  }
}

let instance: GoogleAuthUtil | undefined

export const QVLoginGoogleAuthUtil = {
  get instance(): GoogleAuthUtil {
    instance ??= observed(new GoogleAuthUtil())
    return instance
  },
}
