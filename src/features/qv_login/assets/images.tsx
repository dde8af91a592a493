import { CircleCheck, MonitorSmartphone, ShieldEllipsis, ShieldX } from 'lucide-react'
import { AuthenticatorPhone, CanadaFlag, ChinaFlag, GoogleSign, KycPhoto } from './drawings'

/** The package's pictures by their names. */
export const images = {
  'icon_country_canada.png': CanadaFlag,
  'icon_country_china.png': ChinaFlag,
  'icon_google.png': GoogleSign,
  'icon_google_pop.png': AuthenticatorPhone,
  'icon_scan_login_hint_img.png': MonitorSmartphone,
  'icon_user_ga_na.png': ShieldX,
  'icon_user_ga_under_review.png': ShieldEllipsis,
  'kyc_photo.png': KycPhoto,
  'signup_policy.png': CircleCheck,
}
