import type { Call, Method } from '../../call'
import { address } from '../../shared/addresses'
import { checkWithdrawal } from '../../shared/passwords'
import { pageOf } from '../../shared/records'
import type { Coin } from '../../world/Coin'
import { letters } from '../../world/Deposits'
import { decimal } from '../../world/Ledger'
import { Refused } from '../../world/Refused'
import type { SavedAddress } from '../../world/Withdrawals'

function coinOf({ world, need }: Call): Coin {
  const coin = world.coins.get(need('currencyType').toUpperCase())
  if (!coin) throw new Refused('1002', { zh: '没有该币种', en: 'There is no such coin' })
  return coin
}
const chainOf = ({ values }: Call) => Number(values.blockChain) || 0
const feeIdOf = ({ code }: Coin, chain: number) => `${code}_${chain}`

/** What a withdrawal costs, on one chain or where the coin has none. */
export const getCounterFee: Method = (call) => {
  const coin = coinOf(call)
  const { code, chains, fee } = coin
  const chain = chainOf(call)
  return {
    feeInfos: [
      {
        id: feeIdOf(coin, chain),
        counterFee: chains[chain - 1]?.fee ?? fee,
        currencyType: code,
        blockChain: chain,
        description: '',
        feeRate: 0,
        isDefault: 1,
      },
    ],
  }
}

export const getWithdrawAddressOfAll: Method = (call) => {
  const coin = coinOf(call)
  const own = call.world.withdrawals.addressesOf(call.user.userId).filter((one) => one.coin === coin.code)
  return {
    withdrawAddrs: own.map(({ id, address: place, label, chain, isWhite }) => ({
      id,
      address: place,
      memo: label,
      blockChain: chain,
      isWhite,
      isAuth: true,
      isOld: false,
      rechargeAddrs: [],
      ...(chain > 0 && { blockChainDesc: coin.chains[chain - 1]?.name }),
    })),
  }
}

/** Whether the user may send a coin there. */
function checkPlace(call: Call, coin: Coin, to: string): void {
  const { withdrawals } = call.world
  withdrawals.checkAddress(coin, chainOf(call), to)
  const { userId, addressWhiteMode } = call.user
  const isWhite = (one: SavedAddress) => one.isWhite && one.coin === coin.code && one.address === to
  if (addressWhiteMode && !withdrawals.addressesOf(userId).some(isWhite))
    throw new Refused('2023', { zh: '该地址不在白名单', en: 'The address is not on the white list' })
}

export const checkWithdrawAddress: Method = (call) => checkPlace(call, coinOf(call), call.need('address'))

export const withdraw: Method = (call) => {
  const { world, user, need } = call
  const coin = coinOf(call)
  if (!coin.isOpen) throw new Refused('2022', { zh: '暂停提现', en: 'Withdrawals are paused' })
  const [to, chain] = [need('receiveAddress'), chainOf(call)]
  checkPlace(call, coin, to)
  if (need('feeInfoId') !== feeIdOf(coin, chain)) throw new Refused('2027', 'That fee belongs to another network')
  checkWithdrawal(call)
  const withdrawal = world.withdrawals.send(user.userId, coin, {
    chain,
    address: to,
    amount: decimal(need('cashAmount')),
  })
  world.withdrawals.follow(withdrawal)
  call.message = { zh: '提现申请已提交', en: 'The withdrawal was requested' }
}

export const createWithdrawAddress: Method = (call) => {
  const { world, user, values, need } = call
  const coin = coinOf(call)
  const place = coin.hasMemo ? [need('account'), values.accountMemo].filter(Boolean).join('_') : need('address')
  checkWithdrawal(call)
  const isWhite = need('isWhite', '1', '2') === '1'
  world.withdrawals.save(user.userId, coin, { chain: chainOf(call), address: place, label: need('remark'), isWhite })
  call.message = { zh: '地址已保存', en: 'The address was saved' }
}

export const deleteWithdrawAddress: Method = (call) => {
  const { withdrawals } = call.world
  withdrawals.forget(call.user.userId, withdrawals.saved(call.user.userId, call.need('receiveId')))
  call.message = { zh: '地址已删除', en: 'The address was deleted' }
}

export const searchWithdraw: Method = (call) => {
  const { world, user, values } = call
  const { code } = coinOf(call)
  const own = world.withdrawals.all.filter(({ userId, coin }) => userId === user.userId && coin === code)
  return {
    withdrawDetails: pageOf(own.toReversed(), values).map(({ id, amount, fee, time, status, isInner, ...rest }) => ({
      id,
      toAddress: rest.address,
      doubleAmount: `${amount}`,
      feesStr: `${fee} ${code}`,
      submitTimestamp: time,
      resultStatus: status,
      isInnerTransfer: isInner ? '1' : '0',
      ...(isInner && { merchantOrderNo: `W${id}` }),
      // Only what has left has one.
      ...(status === '6' && !isInner && txOf(`withdrawal ${id}`)),
    })),
  }
}

const txOf = (purpose: string) => {
  const hash = `0x${letters(purpose, 64)}`
  return { addHash: hash, linkKey: address('www', `/tx/${hash}`) }
}

export const searchRecharge: Method = (call) => {
  const { world, user, values } = call
  const { code } = coinOf(call)
  const own = world.deposits.all.filter(({ userId, coin }) => userId === user.userId && coin === code)
  return {
    rechargeDetails: pageOf(own.toReversed(), values).map(({ id, amount, hash, time, status, ...deposit }) => ({
      id,
      toAddress: deposit.address,
      isInnerTransfer: Number(deposit.isInner),
      status,
      showStat: '',
      confirmTimes: deposit.confirmations,
      amount: amount.toNumber(),
      banlance: 0,
      sendimeTimestamp: time,
      addHash: hash,
      linkKey: deposit.isInner ? '' : address('www', `/tx/${hash}`),
    })),
  }
}
