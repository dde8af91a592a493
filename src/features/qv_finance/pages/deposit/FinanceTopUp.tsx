import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { images as common } from 'qv_common/assets/images'
import { saveView } from 'qv_common/utils/saveView'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadingView, QVENetworkErrorView } from 'qv_common/widgets/CommonStatusView'
import { QrCode } from 'qv_common/widgets/QrCode'
import { Localized } from 'qv_localizable/Localized'
import { useRef } from 'react'
import { copied } from '../../actions/copied'
import { chooseDepositAccount, depositAccountText } from '../../actions/moneyPickers'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { Recharge } from '../../calls/deposit'
import { openMoneyRecords } from '../../openPages'
import { FinanceAddressChain } from '../../widgets/FinanceAddressChain'
import type { CoinDeposit, DepositAddress } from './CoinDeposit'
import { FinanceTopUpState } from './FinanceTopUpState'

const Records = images['finance_clock_icon.png']
const Arrow = images['finance_right_arrow_big_icon.png']
const Warn = images['finance_warn_icon.png']
const Download = common['ic_share_download.png']

const Code = observer(function Code({ text }: { text: string }) {
  const drawn = useRef<HTMLDivElement>(null)
  return (
    <div className="flex flex-col items-center gap-12 py-16">
      <div ref={drawn} className="rounded-8 bg-[#fff] p-8">
        <QrCode text={text} className="size-160" />
      </div>
      <button
        type="button"
        className="flex min-h-44 items-center gap-6 px-12 text-14 text-main"
        onClick={() => void saveView(drawn.current)}
      >
        <Download className="size-16" />
        {localized('保存二维码')}
      </button>
    </div>
  )
})

/** The exchange itself names the rows in Chinese and English alone. */
function titleOf(coin: string, { key, name }: Recharge['rechargeAddrs'][number]): string {
  const { language } = Localized
  if (key === 'accountMemo' && language !== 'zh') return 'Memo'
  const own = key === 'address' ? '地址' : key === 'account' ? '账户' : undefined
  return own && (language === 'id' || language === 'vi') ? `${localized(own)} ${coin}` : `${coin} ${name}`
}

/** As high as an address with its code, so that nothing below moves when they come. */
const addressHeight = 'h-356'

const Address = observer(({ address }: { address: DepositAddress }) => {
  const { reply, coin } = address
  if (address.failed) return <QVENetworkErrorView onRetry={address.load} className={`pt-80 ${addressHeight}`} />
  if (!reply) return <LoadingView className={addressHeight} />
  return (
    <>
      {address.hasMemo && (
        <p className="flex gap-8 pt-8 text-14 text-red">
          <Warn className="size-16 shrink-0" />
          {localized('MEMO和地址同时使用才能充值', { coin })}
        </p>
      )}
      {reply.rechargeAddrs.map((row) => {
        const { key, name, value } = row
        const label = titleOf(coin, row)
        return (
          <div key={`${key} ${name}`} className="flex items-center gap-16 border-dark04 border-b py-12">
            <p className="min-w-0 flex-1 text-14 text-gray02">
              {label}
              <span className="block select-text break-all pt-4 text-white02">{value}</span>
            </p>
            <CommonButton
              buttonSize="SMALL"
              look="gray"
              aria-label={`${localized('复制地址')} ${label}`}
              className="w-72"
              onClick={() => void copied(value)}
            >
              {localized('复制地址')}
            </CommonButton>
          </div>
        )
      })}
      {reply.rechargeQRCode && <Code text={reply.rechargeQRCode} />}
    </>
  )
})

const Account = observer(({ deposit }: { deposit: CoinDeposit }) => {
  const { account, hasChoice } = deposit
  const change = async () => {
    const chosen = await chooseDepositAccount(account)
    if (chosen) await deposit.changeAccount(chosen)
  }
  return (
    <button
      type="button"
      disabled={!hasChoice}
      className="flex min-h-50 w-full items-center gap-8 text-left text-14 text-gray02"
      onClick={() => void change()}
    >
      <span className="flex-1">{localized('充值账户')}</span>
      <span className="text-white02">{account ? depositAccountText(account) : '--'}</span>
      {hasChoice && <Arrow className="size-20" />}
    </button>
  )
})

const Notes = observer(({ deposit: { tips, address } }: { deposit: CoinDeposit }) => {
  if (tips === undefined) return
  // A sentence a line; the point of a number ends none.
  const lines = tips.replace(Localized.language === 'zh' ? /。/g : /\.(?!\d)\s*/g, '$&\n')
  return (
    <section className="border-dark04 border-t pt-12 text-12 text-gray02 leading-[1.6]">
      <h2 className="pb-4 font-medium text-14">{localized('提示')}</h2>
      {address?.isErc20 && <p>• {localized('您只能向此地址充入ERC20资产，充入其他资产将无法找回。')}</p>}
      <p className="whitespace-pre-line">{lines}</p>
    </section>
  )
})

/** Shows where to send a coin. */
export const FinanceTopUp = page(
  ({ coin }: { coin: string }) => new FinanceTopUpState(coin),
  (page) => {
    const { deposit } = page
    const { address, info } = deposit
    return (
      <CommonPage
        title={localized('充值')}
        actions={
          <AppBarButton
            aria-label={localized('财务记录')}
            onClick={() => void openMoneyRecords({ coin: deposit.coin, type: 'toUp' })}
          >
            <Records className="size-24" />
          </AppBarButton>
        }
      >
        <FinanceAddressChain
          coin={deposit.coin}
          check="topUp"
          onCoin={(coin) => page.changeCoin(coin)}
          chains={info?.linkCoins}
          chosen={address?.chain}
          onChain={(chain) => deposit.choose(chain)}
        />
        {deposit.failed ? (
          <QVENetworkErrorView onRetry={deposit.load} className="py-40" />
        ) : address ? (
          <Address address={address} />
        ) : (
          <LoadingView />
        )}
        {info && <Account deposit={deposit} />}
        {info && <Notes deposit={deposit} />}
      </CommonPage>
    )
  },
)
