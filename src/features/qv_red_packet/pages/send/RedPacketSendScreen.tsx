import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openRecords } from '../../openPages'
import { AmountShown, CountField, Greeting, SendPage, Tip } from './parts'
import { ChatPlace, RedPacketState } from './RedPacketState'

const ByChance = images['icon_ping.png']

/** Sends a red packet into the chat from which it was opened. */
export const RedPacketSendScreen = page(
  (place: object) => new RedPacketState(ChatPlace(place)),
  (page) => (
    <SendPage openRecords={openRecords} onSend={page.send}>
      <ListRow
        title={localized('coin')}
        value={
          <span className="flex items-center gap-8 text-16 text-white01">
            <CommonImage src={page.coin?.icon} className="size-20" />
            {page.coin?.name.toUpperCase()}
          </span>
        }
        onTap={() => void page.chooseCoin()}
      />
      <Tip note={`${localized('cash_account_balance')}${page.coin?.available ?? ''}`} />
      <CommonTextField
        title={localized('totalAmount')}
        placeholder={localized('pls_input_amount')}
        controller={page.amount}
        decimals={2}
        onChange={page.edit}
      />
      <Tip note={<Kind isRandom={page.isRandom} />}>{page.balanceTip}</Tip>
      {page.isRandom && (
        <>
          <CountField
            title={localized('redpacket_number')}
            placeholder={localized('pls_input_number')}
            controller={page.count}
            unit={localized('redpacket_unit')}
            onChange={page.edit}
          />
          <Tip note={localized('group_member_count', { '{count}': page.place.groupMemberCount })}>{page.amountTip}</Tip>
        </>
      )}
      {page.place.isMultiple && (
        <>
          <CountField
            title={localized('redpacket_multiple')}
            placeholder={localized('pls_input_multiple')}
            controller={page.multiple}
            unit={localized('redpacket_multiple_unit')}
            onChange={page.edit}
          />
          <Tip>{page.multipleTip}</Tip>
        </>
      )}
      <Greeting controller={page.greeting} />
      <AmountShown amount={page.amount.text} coin={page.coin?.name} />
      <SubmitButton>{localized('put_in_redpacket')}</SubmitButton>
      <p className="mt-16 text-center text-12 text-gray02">{localized('send_redpacket_bottom_tips')}</p>
    </SendPage>
  ),
)

const Kind = observer(({ isRandom }: { isRandom: boolean }) => (
  <span className="flex items-center gap-4">
    {isRandom && <ByChance className="size-14" />}
    {localized(isRandom ? 'ping_redpacket' : 'normal_redpacket')}
  </span>
))
