import { PageState, page } from 'platform/PageState'
import { record, recordsOf } from 'platform/read'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { localized } from '../../assets/localized'
import { PLNetwork } from '../../calls/PLNetwork'
import { CoinInfo } from '../../model/CoinInfo'

class RedPacketCoinListState extends PageState {
  coins: readonly CoinInfo[] = []

  override initState(): void {
    PLNetwork.post(11, 12, {}, record({ datas: recordsOf(CoinInfo) })).then(
      ({ datas }) => {
        this.coins = datas
      },
      () => {},
    )
  }
}

/** The coins that red packets can hold. It closes with the one that is tapped. */
export const RedPacketCoinList = page(
  (_: { close: (coin?: CoinInfo) => void }) => new RedPacketCoinListState(),
  (page, { close }) => (
    <CommonPage title={localized('select_coin')} useLargeTitle={false} centerTitle>
      {page.coins.map((coin) => (
        <button
          key={coin.currencyTypeId || coin.name}
          type="button"
          className="flex h-56 items-center gap-12 text-16 text-white01 active:opacity-60"
          onClick={() => close(coin)}
        >
          <CommonImage src={coin.icon} className="size-24" placeholder={<span className="size-24" />} />
          <span className="grow text-left">{coin.name.toUpperCase()}</span>
          {coin.available}
        </button>
      ))}
    </CommonPage>
  ),
)
