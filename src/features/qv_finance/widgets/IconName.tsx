import { observer } from 'mobx-react-lite'
import { untilDone } from 'platform/timer'
import { Localized } from 'qv_localizable/Localized'
import type { QVMarket } from 'qv_market/QVMarket'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { useEffect, useState } from 'react'

const market = () => QVModuleService.use<QVMarket>('qv_market')

let named: Promise<void> | undefined
/** Ends when the names are on the device: at the very first start they come later than the coins. */
const untilNamed = () =>
  (named ??= new Promise((resolve) => {
    untilDone(1000, async () => {
      const isNamed = (await market()?.getAllPlatformSet())?.length !== 0
      if (isNamed) resolve()
      return isNamed
    })
  }))

/** What a coin is called in the user's language. */
export const IconName = observer(function IconName({ currencyType }: { currencyType: string }) {
  const [name, setName] = useState('')
  const { language } = Localized
  useEffect(() => {
    let asks = true
    const ask = async () => {
      await untilNamed()
      const found = await market()?.getPlatformSet(currencyType, language)
      if (asks) setName(found ?? '--')
    }
    void ask()
    return () => {
      asks = false
    }
  }, [currencyType, language])
  return <span className="block truncate">{name}</span>
})
