import { listOf, number, or, record, text, whole } from 'platform/read'

const given = or(text, '')

/** What the exchange knows of who the user is. */
export const KYCAuthResult = record({
  status: number,
  detailStatus: listOf(whole),
  failReason: given,
  realName: given,
  cardId: given,
  /** "0" identity card, "3" passport, "4" driving licence. */
  cardType: or(text, '0'),
  country: given,
  /** "+86" */
  countryCode: given,
  /** What the user signs in with. */
  userName: given,
  frontalImg: given,
  backImg: given,
})
export type KYCAuthResult = ReturnType<typeof KYCAuthResult>

export const isVerified = (status: string | number | undefined): boolean => [2, 8, 9, 10].includes(Number(status))

/** The documents that prove it, by their codes, with the keys of their names. */
export const certificates = { 0: 'id_card', 3: 'passport', 4: 'drivers_license' } as const
export type CertificateType = keyof typeof certificates
