import { PageState, page } from 'platform/PageState'
import { recordsOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import { localized } from '../../assets/localized'
import { KAppAppGoodModel } from '../../model/KAppAppGoodModel'
import type { KAppDetail } from '../../model/KAppDetail'
import { KAppExchangeMallListItem } from './KAppExchangeMallListItem'
import { KAppPropsExchangeDialog } from './KAppPropsExchangeDialog'

const Goods = recordsOf(KAppAppGoodModel)

export class QVAppExchangeMallState extends PageState {
  goods: readonly KAppAppGoodModel[] = []

  constructor(private readonly appId: number) {
    super()
  }

  override initState(): void {
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    const wanted = { appId: String(this.appId), pageIndex: '1', pageSize: '100' }
    this.goods = (await General.ask('vip', 'kappGoodsList', wanted, Goods, { showErrorToast: true })) ?? this.goods
  }
}

/** What a mini-app sells and takes back. It takes no room where there is nothing. */
export const KAppExchangeMall = page(
  ({ detail }: { detail: KAppDetail }) => new QVAppExchangeMallState(detail.appId),
  ({ goods, load }) =>
    goods.length > 0 && (
      <section className="-mx-16 border-dark04 border-t-4 px-16 pt-16 text-white01">
        <h2 className="border-dark04 border-b pb-12 text-16">{localized('app_mall_exchange')}</h2>
        <ul>
          {goods.map((good) => (
            <KAppExchangeMallListItem
              key={good.goodsId}
              good={good}
              onTap={(type) => void KAppPropsExchangeDialog.show(type, good, load)}
            />
          ))}
        </ul>
      </section>
    ),
)
