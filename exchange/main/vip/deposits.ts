import type { Method } from '../../call'
import { elements, popups, withdrawalNote } from '../../seed/notices'
import { Refused } from '../../world/Refused'

/**
 * Where a coin is sent: "USDT_TRC20" names one on a chain, "USDT" the first one. It is told while deposits are paused,
 * too: who saves an address learns from it what the coin's addresses are like.
 */
export const getRechargeAddress: Method = ({ world, user, need, isChinese }) => {
  const [code = '', name] = need('currencyType').toUpperCase().split('_')
  const coin = world.coins.get(code)
  const chain = name ? (coin?.chains.findIndex((one) => one.name === name) ?? -1) + 1 : 1
  if (!coin || !chain) throw new Refused('1002', { zh: '没有该币种', en: 'There is no such coin' })
  const { address, memo } = world.deposits.addressOf(user.userId, coin, chain)
  return {
    rechargeAddrs: memo
      ? [
          { name: isChinese ? '账户' : 'Account', value: address, key: 'account' },
          { name: 'Memo', value: memo, key: 'accountMemo' },
        ]
      : [{ name: isChinese ? '地址' : 'Address', value: address, key: 'address' }],
    rechargeQRCode: address,
    isEth: coin.chains[chain - 1]?.isEth ?? false,
  }
}

export const getPopConfig: Method = ({ need, isChinese }) => {
  const [coinName, type] = [need('coinName'), need('type', '1', '2')]
  const id = popups.findIndex((one) => one.coin === coinName && one.type === type)
  const { text, tips } = popups[id] ?? {}
  if (!text) return {}
  return {
    config: {
      coinName,
      id,
      type: Number(type),
      currency: id,
      popup: true,
      popupContent: isChinese ? text.zh : text.en,
      popupContentEn: text.en,
      showTips: !!tips,
      tips: (isChinese ? tips?.zh : tips?.en) ?? '',
      tipsEn: tips?.en ?? '',
    },
  }
}

export const getElementSettings: Method = ({ world, isChinese }) => {
  const notes = [...world.coins.keys()].map((code) => [`x_${code}_isInnerTransfer`, withdrawalNote] as const)
  return {
    elementSettings: [...Object.entries(elements), ...notes].map(([element, text]) => ({
      element,
      enabled: '1',
      showTips: '1',
      tips: isChinese ? text.zh : text.en,
    })),
  }
}
