import { Localized } from 'qv_localizable/Localized'
import { beforeAll, expect, test } from 'vitest'
import { RedPacketDetail } from './RedPacketDetail'
import { type PacketInfo, RedPacketRule } from './RedPacketRule'
import { summaryOf } from './summaryOf'

beforeAll(() => Localized.init())

const coin = { name: 'usdt', available: '1', unitDecimal: '2' }
const random = (amount: string, count: string): PacketInfo => ({ type: 'random', amount, count })
test.each([
  [random('0.5', '5'), true, '', ''],
  [random('0.5', '0'), false, '', 'At least one packet'],
  [random('0.5', '201'), false, '', '200 packets at most'],
  [random('0.05', '10'), false, '', 'At least 0.01 each'],
  // 35 times 0.01 is a little more than 0.35 for who counts in floating point.
  [random('0.35', '35'), true, '', ''],
  [random('1.5', '5'), false, 'Not enough balance', ''],
  [random('0.001', '0'), false, 'The smallest amount of USDT is 0.01', 'At least one packet'],
  [{ type: 'fixed', amount: '1', count: '' } as const, true, '', undefined],
  [{ type: 'fixed', amount: '0', count: '' } as const, false, '', undefined],
])('whether %o may be sent', (packet, isValid, balanceTip, amountTip) => {
  expect(RedPacketRule.validatePacket(packet, coin)).toBe(isValid)
  expect(RedPacketRule.tipsValidateRedPacketBalance(packet, coin)).toBe(balanceTip)
  if (amountTip !== undefined) expect(RedPacketRule.tipsValidateRedPacketAmount(packet, coin)).toBe(amountTip)
})

test.each([
  ['1', '8', true, '2 of 5 taken，3 of 10 USDT'],
  ['1', '8', false, '2 of 5 taken'],
  ['2', '8', true, 'This red packet has expired，2 of 5 taken\n3 of 10 USDT'],
  ['1', '', true, '10 USDT，waiting to be taken'],
  ['1', '', false, ''],
  ['3', '', true, ''],
])('the state of a packet (%s, group "%s", own: %s)', (status, toGroupId, isOwner, line) => {
  const packet = { status, toGroupId, count: '5', grabCount: '2', grabTotalAmount: '3', totalAmount: '10' }
  expect(summaryOf(RedPacketDetail({ redEnvelopeInfo: { ...packet, currency: 'USDT' } }), isOwner)).toBe(line)
})
