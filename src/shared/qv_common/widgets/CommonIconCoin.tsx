import { observer } from 'mobx-react-lite'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { useEffect, useState } from 'react'
import { images } from '../assets/images'
import { CommonImage } from './CommonImage'

const Coin = images['qv_icon.png']

interface Props {
  currencyType: string
  /** Its size, such as `size-24`. */
  className?: string
}

/** A coin's logo, whose address the finance package keeps. */
export const CommonIconCoin = observer(function CommonIconCoin({ currencyType, className = 'size-24' }: Props) {
  const [logo, setLogo] = useState<{ coin: string; url?: string }>()
  useEffect(() => {
    let asks = true
    const ask = async () => {
      const url = await QVModuleService.use<QVFinance>('qv_finance')?.getCurrencyImage(currencyType)
      if (asks) setLogo({ coin: currencyType, url })
    }
    void ask()
    return () => {
      asks = false
    }
  }, [currencyType])
  const url = logo?.coin === currencyType ? logo.url : undefined
  return (
    <CommonImage
      src={url}
      className={`shrink-0 rounded-full object-contain ${className}`}
      placeholder={<Coin className={`shrink-0 text-yellow ${className}`} />}
      broken={<Coin className={`shrink-0 text-gray02 ${className}`} />}
    />
  )
})
