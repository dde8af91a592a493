import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { ListRow } from 'qv_common/widgets/ListRow'
import { Localized } from 'qv_localizable/Localized'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { countOf } from '../../model/RedPacketRule'
import { openChannelRecords } from '../../openPages'
import type { ScannedPacket } from '../../stores/lastPacket'
import { ChannelRedPacketState } from './ChannelRedPacketState'
import { AmountShown, CoinButton, CountField, Greeting, SendPage, Tip, Warn } from './parts'
import { showRedPacket } from './ShareRedPacketView'

const ByChance = images['icon_ping.png']

async function chooseType(page: ChannelRedPacketState): Promise<void> {
  const items = [
    { identify: 'random' as const, text: localized('type_redpacket_random') },
    { identify: 'fixed' as const, text: localized('type_redpacket_normal') },
  ]
  page.type = (await QVActionDialog.show(items, page.type)) ?? page.type
}

const LastPoster = observer(({ packet }: { packet: ScannedPacket }) => (
  <CommonButton look="gray" className="mt-12 h-48 w-full" onClick={() => showRedPacket(packet)}>
    {localized('show_poster')}
  </CommonButton>
))

/** Makes a red packet for whoever scans its code. */
export const ChannelRedPacketSend = page(
  () => new ChannelRedPacketState(),
  (page) => (
    <SendPage openRecords={openChannelRecords} onSend={page.send}>
      <ListRow
        title={
          <span className="flex items-center gap-6">
            {localized(page.type === 'random' ? 'type_redpacket_random' : 'type_redpacket_normal')}
            {page.type === 'random' && Localized.language === 'zh' && <ByChance className="size-18 text-red" />}
          </span>
        }
        onTap={() => void chooseType(page)}
      />
      <CommonTextField
        title={localized(page.type === 'random' ? 'totalAmount' : 'each_amount')}
        placeholder={localized('str_input_currency_amount_hint')}
        controller={page.amount}
        decimals={3}
        onChange={page.check}
        prefix={
          <CoinButton
            name={page.coinName.toUpperCase()}
            icon={<CommonIconCoin currencyType={page.coinName} className="size-20" />}
            onTap={() => void page.chooseCoin()}
          />
        }
      />
      <Tip note={`${localized('cash_account_balance')}${page.model?.available ?? ''}`}>{page.balanceTip}</Tip>
      <CountField
        title={localized('redpacket_number')}
        placeholder={localized('str_input_redpacket_amount_hint')}
        controller={page.count}
        onChange={page.check}
      />
      <Greeting title={localized('str_wishes_title')} controller={page.greeting} />
      <AmountShown
        amount={page.amount.text}
        coin={page.coinName}
        times={page.type === 'fixed' ? countOf(page.count.text) : 1}
      />
      <Warn>{localized('send_redpacket_bottom_money_back_tips')}</Warn>
      <SubmitButton>{localized('put_in_redpacket')}</SubmitButton>
      {page.last && <LastPoster packet={page.last} />}
    </SendPage>
  ),
)
