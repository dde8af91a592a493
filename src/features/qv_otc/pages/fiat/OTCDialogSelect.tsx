import { page } from 'platform/PageState'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { Search, SearchRows } from 'qv_common/widgets/SearchRows'
import { localized } from '../../assets/localized'
import { getCardCodes } from '../../calls/fiat'

interface Props {
  kind: 'coins' | 'fiats'
  chosen: string
  close: (code?: string) => void
}

/** Picks a coin or a fiat by its code. */
export const OTCDialogSelect = page(
  ({ kind }: Props) => {
    let codes: readonly string[] | undefined
    const load = async () => {
      const all = await getCardCodes()
      return kind === 'coins' ? all?.coins?.map((coin) => coin.coin_code) : all?.fiats?.map((fiat) => fiat.fiat_code)
    }
    return new Search(async (word) => {
      codes ??= await load()
      return codes?.filter((code) => code.toLowerCase().includes(word.trim().toLowerCase()))
    })
  },
  (search, { kind, chosen, close }) => (
    <SearchRows
      search={search}
      hintText={localized('new.select_coin')}
      title={localized('new.select_coin')}
      label={(code) => code}
      icon={(code) => kind === 'coins' && <CommonIconCoin currencyType={code} className="size-24 shrink-0" />}
      chosen={chosen}
      onChoice={close}
      withoutAll
    />
  ),
)
