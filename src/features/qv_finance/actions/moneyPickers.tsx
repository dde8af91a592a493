import { showQVEActionDialog } from 'qv_common/navigator/QVNavigator'
import { localized } from '../assets/localized'
import type { ESelectToupAccountType } from '../calls/deposit'
import type { WithdrawAddress, WithdrawCoin } from '../calls/withdrawal'

// What a deposit or a withdrawal lets the user choose. Each ends with the choice, or with nothing.

const accountTexts = { spot: '现货账户', futures: '合约账户' } as const
export const depositAccountText = (type: ESelectToupAccountType): string => localized(accountTexts[type])

export const chooseDepositAccount = (chosen?: ESelectToupAccountType) =>
  showQVEActionDialog<ESelectToupAccountType>('FinanceSelectToupAccountDialog', async (close) => {
    const { ChoiceSheet } = await import('../widgets/ChoiceSheet')
    return (
      <ChoiceSheet
        title={localized('充值账户')}
        intro={localized('请选择需要充入的账户。')}
        options={(['spot', 'futures'] as const).map((value) => ({ value, title: depositAccountText(value) }))}
        chosen={chosen}
        onDone={close}
      />
    )
  })

/** The network of a withdrawal. What was typed as its address tells whether the choice may be wrong. */
export const chooseChain = (chains: readonly WithdrawCoin[], current?: WithdrawCoin, address = '') =>
  showQVEActionDialog<WithdrawCoin>('FinanceSelectChainDialog', async (close) => {
    const { ChoiceSheet } = await import('../widgets/ChoiceSheet')
    const note = (chosen?: WithdrawCoin) => {
      if (chosen && current && chosen.fatherFundsType !== current.fatherFundsType)
        return localized('您已切换主网，请确认是否需要修改提币地址')
      return !current && address ? localized('未能匹配到主网络，请手动选择') : ''
    }
    return (
      <ChoiceSheet
        title={localized('选择网络')}
        note={note}
        options={chains.map((value) => ({ value, title: value.showName }))}
        chosen={current}
        onDone={close}
      />
    )
  })

/** A saved address of a coin. */
export const chooseAddress = (coin: string, chosen?: WithdrawAddress) =>
  showQVEActionDialog<WithdrawAddress>('FinanceSelectAddressDialog', async (close) => {
    const { FinanceSelectAddressDialog } = await import('../pages/withdrawal/FinanceSelectAddressDialog')
    return <FinanceSelectAddressDialog coin={coin} chosen={chosen} close={close} />
  })
