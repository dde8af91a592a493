import { observer } from 'mobx-react-lite'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVTransaction } from 'qv_transaction/QVTransaction'
import { Suspense, useState } from 'react'

interface Props {
  coin: string
  /** The account that trades there: "0" spot, "1" isolated margin, "2" cross margin. */
  type: '0' | '1' | '2'
}

/** Where a coin is traded, as the trading pages show it. */
export const CoinMarkets = observer(function CoinMarkets({ coin, type }: Props) {
  const [view] = useState(() => QVModuleService.use<QVTransaction>('qv_transaction')?.getMarketGridView(coin, type))
  return <Suspense>{view}</Suspense>
})
