import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListLine } from 'qv_common/widgets/ListRow'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'

interface Props {
  title: string
  icon: 'icon_safe_google.png' | 'icon_safe_phone.png' | 'icon_security_fund.png'
  /** What it is good for. */
  text: string
  /** What can be done about it. */
  children: ReactNode
}

/** The page of a protection that is set up. */
export const SafeState = observer(({ title, icon, text, children }: Props) => {
  const Icon = images[icon]
  return (
    <CommonPage title={title}>
      <section className="flex flex-col items-center gap-16 pt-24 pb-32 text-center">
        <Icon className="size-80 text-green" strokeWidth={1} />
        <p className="text-balance text-14 text-white02">{text}</p>
      </section>
      <ListLine />
      {children}
    </CommonPage>
  )
})
