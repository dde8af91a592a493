import { observer } from 'mobx-react-lite'
import { Localized } from 'qv_localizable/Localized'
import type { QVMarket } from 'qv_market/QVMarket'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { useEffect, useState } from 'react'

/** What a coin is called in the user's language. */
export const IconName = observer(function IconName({ currencyType }: { currencyType: string }) {
  const [name, setName] = useState('')
  const { language } = Localized
  useEffect(() => {
    let asks = true
    const ask = async () => {
      const found = await QVModuleService.use<QVMarket>('qv_market')?.getPlatformSet(currencyType, language)
      if (asks) setName(found ?? '--')
    }
    void ask()
    return () => {
      asks = false
    }
  }, [currencyType, language])
  return <span className="block truncate">{name}</span>
})
