import { number, or, record, recordsOf, text, textOrEmpty, whole } from 'platform/read'

/** What the exchange knows of who the user is. */
export const KYCAuthResult = record({
  status: number,
  detailStatus: recordsOf(whole),
  failReason: textOrEmpty,
  realName: textOrEmpty,
  cardId: textOrEmpty,
  /** "0" identity card, "3" passport, "4" driving licence. */
  cardType: or(text, '0'),
  country: textOrEmpty,
  /** "+86" */
  countryCode: textOrEmpty,
  /** What the user signs in with. */
  userName: textOrEmpty,
  frontalImg: textOrEmpty,
  backImg: textOrEmpty,
})
export type KYCAuthResult = ReturnType<typeof KYCAuthResult>

export const isVerified = (status: string | number | undefined): boolean => [2, 8, 9, 10].includes(Number(status))

/** The documents that prove it, by their codes, with the keys of their names. */
export const certificates = { 0: 'id_card', 3: 'passport', 4: 'drivers_license' } as const
export type CertificateType = keyof typeof certificates
