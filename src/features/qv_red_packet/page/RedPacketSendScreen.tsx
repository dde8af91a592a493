import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { images } from 'qv_common/assets/images'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { amountFormat } from 'qv_common/widgets/textFormats'
import { localized } from '../common/localized'
import { ChatPlace, RedPacketState } from './RedPacketState'

const Arrow = images['icon_right_arrow_big.png']
const twoDecimals = amountFormat(2)
const whole = amountFormat(0)

/** Sends a red packet into the chat from which it was opened. */
export const RedPacketSendScreen = page(
  (place: object) => new RedPacketState(ChatPlace(place)),
  (page) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('send_redpacket')} useLargeTitle={false} centerTitle />
      <form
        className="flex min-h-0 grow flex-col overflow-y-auto px-16 pb-24"
        onSubmit={(event) => {
          event.preventDefault()
          void page.send()
        }}
      >
        <Coin page={page} />
        <CommonTextField
          title={localized('totalAmount')}
          placeholder={localized('pls_input_amount')}
          controller={page.amount}
          format={twoDecimals}
          inputMode="decimal"
        />
        <Tip note={localized(page.isRandom ? 'ping_redpacket' : 'normal_redpacket')}>{page.balanceTip}</Tip>
        {page.isRandom && (
          <>
            <CommonTextField
              title={localized('redpacket_number')}
              placeholder={localized('pls_input_number')}
              controller={page.count}
              format={whole}
              inputMode="numeric"
            />
            <Tip note={localized('group_member_count', { '{count}': page.place.groupMemberCount })}>
              {page.countTip}
            </Tip>
          </>
        )}
        <CommonTextField
          className="mt-12"
          aria-label={localized('best_wishes')}
          placeholder={localized('best_wishes')}
          controller={page.greeting}
          maxLength={25}
        />
        <p className="my-32 text-center font-bold text-35 text-red">
          {page.amount.text || '-.-'} <small className="text-16">{page.coin?.name.toUpperCase()}</small>
        </p>
        <CommonButton type="submit" className="h-48 w-full">
          {localized('put_in_redpacket')}
        </CommonButton>
        <p className="mt-16 text-center text-12 text-gray02">{localized('send_redpacket_bottom_tips')}</p>
      </form>
    </main>
  ),
)

const Coin = observer(({ page }: { page: RedPacketState }) => {
  const choose = async () => {
    const items = page.coins.map((coin) => ({ identify: coin, text: `${coin.name.toUpperCase()}  ${coin.available}` }))
    page.coin = (await QVActionDialog.show(items, page.coin)) ?? page.coin
  }
  return (
    <>
      <button type="button" className="flex h-50 items-center gap-8 text-16 text-white01" onClick={() => void choose()}>
        <span className="grow text-left font-medium text-14 text-gray02">{localized('coin')}</span>
        <CommonImage src={page.coin?.icon} className="size-20" />
        {page.coin?.name.toUpperCase()}
        <Arrow className="size-16 text-gray02" />
      </button>
      <Tip note={`${localized('cash_account_balance')}${page.coin?.available ?? ''}`} />
    </>
  )
})

const Tip = observer(({ note, children }: { note: string; children?: string }) => (
  <p className="flex justify-between gap-12 py-6 text-12 text-gray02">
    {note}
    <span role="status" className="text-right text-red">
      {children}
    </span>
  </p>
))
