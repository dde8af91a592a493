import { observer } from 'mobx-react-lite'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import type { ComponentProps } from 'react'
import { localized } from '../assets/localized'

/** Where coins are sent. The whole address stands under the field, which is too short for it, to be compared. */
export const AddressField = observer((props: ComponentProps<typeof CommonTextField>) => {
  const address = props.controller.text.trim()
  return (
    <div>
      <CommonTextField placeholder={localized('输入或粘贴地址')} autoCapitalize="none" {...props} />
      {address.length > 24 && <p className="select-text break-all pt-6 text-12 text-white02">{address}</p>}
    </div>
  )
})
