import { observer } from 'mobx-react-lite'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonTextField, PhonePrefix, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import { phoneFormat } from 'qv_common/widgets/textFormats'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import type { LoginAccount } from './LoginAccount'

interface Props {
  account: LoginAccount
  /** Labels of the way to the other kind of account. */
  toPhone: string
  toEmail: string
  onSwap?: () => void
  /** After typing, or the choice of a country. */
  onChange?: () => void
  onCountry?: () => void
  /** How many digits a phone number takes. */
  phoneLength?: number
}

const emailFormat = (typed: string) => typed.replace(/\s/g, '')

/** An e-mail address, or a phone number with its country. */
export const AccountField = observer((props: Props) => {
  const { account, toPhone, toEmail, onSwap, onChange, phoneLength } = props
  const { isPhone, field } = account
  const swap = () => {
    account.swap()
    onSwap?.()
  }
  const common = {
    controller: field,
    action: <TextFieldAction onPressed={swap}>{isPhone ? toEmail : toPhone}</TextFieldAction>,
    enterKeyHint: 'next' as const,
    onChange: () => {
      if (field.isValid) field.tips = ''
      onChange?.()
    },
  }
  if (!isPhone)
    return (
      <CommonTextField
        key="email"
        {...common}
        title={localized('email_title')}
        placeholder={localized('email_placeholder')}
        format={emailFormat}
        inputMode="email"
        name="username"
        autoComplete="username"
        autoCapitalize="none"
      />
    )
  return (
    <CommonTextField
      key="phone"
      {...common}
      title={localized('phone_title')}
      placeholder={localized('phone_placeholder')}
      format={phoneFormat(account.countryCode, phoneLength)}
      type="tel"
      name="username"
      autoComplete="username"
      prefix={<Country {...props} />}
    />
  )
})

const [China, Canada] = [images['icon_country_china.png'], images['icon_country_canada.png']]
/** What the client need not load. */
const flags: Record<string, typeof China> = { '+86': China, '+1': Canada, '+001': Canada }

const Country = observer(({ account, onCountry, onChange }: Props) => {
  const { countryCode, countryImage } = account
  const Flag = flags[countryCode]
  const choose = async () => {
    if (!(await account.chooseCountry())) return
    onCountry?.()
    onChange?.()
  }
  return (
    <PhonePrefix countryCode={countryCode} onPressed={choose}>
      <CommonImage
        src={countryImage}
        className="size-20 object-cover"
        placeholder={Flag && <Flag className="size-20" />}
      />
    </PhonePrefix>
  )
})
