import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { localized } from '../../assets/localized'
import type { KAppAppGoodModel } from '../../model/KAppAppGoodModel'
import type { ExchangeType } from './KAppPropsExchangeDialog'

interface Props {
  good: KAppAppGoodModel
  onTap: (type: ExchangeType) => void
}

const button = 'h-32 w-72 rounded-14 text-14'

export const KAppExchangeMallListItem = observer(({ good: { name, price, unitName }, onTap }: Props) => (
  <li className="flex items-center gap-12 py-12">
    <div className="min-w-0 flex-1">
      <h3 className="font-medium text-16">{name}</h3>
      <p className="text-13 text-gray02">
        {`${localized('exchange_confirm_dialog_price')}：${StringUtil.doubleText(price)}${unitName}`}
      </p>
    </div>
    <CommonButton
      aria-label={`${localized('app_props_exchange_sell')} ${name}`}
      buttonSize="SMALL"
      look="gray"
      className={button}
      onClick={() => onTap('Sell')}
    >
      {localized('app_props_exchange_sell')}
    </CommonButton>
    <CommonButton
      aria-label={`${localized('app_props_exchange_buy')} ${name}`}
      buttonSize="SMALL"
      className={button}
      onClick={() => onTap('Buy')}
    >
      {localized('app_props_exchange_buy')}
    </CommonButton>
  </li>
))
