import type { Call, Method } from '../../call'
import { address } from '../../shared/addresses'
import { timeText } from '../../shared/timeText'
import { buyerOf, type OtcOrder } from '../../world/Otc'
import { Refused } from '../../world/Refused'

const wanted = (call: Call): OtcOrder => call.world.otc.find(call.user.userId, call.need('orderId'))

/** What a party sends along with its words. The exchange decides on proofs, so one picture must be there. */
function statement({ user, values, need }: Call) {
  const pictures = (values.pic ?? '').split(',').filter(Boolean)
  if (!pictures.length || pictures.length > 3)
    throw new Refused('2029', { zh: '请上传1至3张凭证图片', en: 'Add one to three pictures as proof' })
  return { userId: user.userId, content: need('content'), pictures }
}

export const applyAppeal: Method = (call) => {
  const order = wanted(call)
  call.world.otc.complain(order, Number(call.need('appealType', '1', '2', '3', '4', '9')), statement(call))
  call.message = { zh: '申诉已提交', en: 'Your appeal is filed' }
}

export const submitAppealDetail: Method = (call) => {
  const order = wanted(call)
  if (String(order.appeal?.id) !== call.need('id')) throw new Refused('1002', 'There is no such appeal')
  call.world.otc.state(order, statement(call))
  call.message = { zh: '已提交', en: 'Sent' }
}

export const cancelAppeal: Method = (call) => {
  const order = call.world.otc.orders.find(({ appeal }) => appeal && String(appeal.id) === call.need('id'))
  if (!order) throw new Refused('1002', { zh: '没有该申诉', en: 'There is no such appeal' })
  call.world.otc.withdraw(order, call.user.userId)
}

const types: Record<number, string> = { 1: 'No answer', 2: 'Fraud', 3: 'Not confirmed', 4: 'Not paid', 9: 'Other' }

export const getOtcAppeal: Method = (call) => {
  const { appeal, ad, userId, id } = wanted(call)
  if (!appeal) return {}
  const nameOf = (user: string) => call.world.people.get(user)?.nickName
  const opposite = appeal.userId === userId ? ad.userId : userId
  const [first] = appeal.statements
  return {
    otcAppeal: {
      id: appeal.id,
      orderId: id,
      prevStatus: appeal.from,
      status: 1,
      statusShow: 'Under review',
      appealUserId: Number(appeal.userId),
      appealNickName: nameOf(appeal.userId),
      oppositeUserId: Number(opposite),
      oppositeNickName: nameOf(opposite),
      appealTime: first?.time,
      appealTimeShow: first && timeText(first.time),
      appealType: appeal.type,
      appealTypeShow: types[appeal.type],
    },
  }
}

export const getOtcAppealDetails: Method = (call) => {
  const order = wanted(call)
  return {
    otcAppealDetails: (order.appeal?.statements ?? []).map(({ id, userId, content, pictures, time }) => ({
      id,
      appealId: order.appeal?.id,
      userId: Number(userId),
      content,
      createTime: time,
      createTimeShow: timeText(time),
      nickName: call.world.people.get(userId)?.nickName,
      ...(userId === buyerOf(order)
        ? { role: 1, roleName: roles(call).buyer }
        : { role: 2, roleName: roles(call).seller }),
      images: pictures.map((path) => address('img1', path)).join(),
    })),
  }
}

const roles = ({ isChinese }: Call) =>
  isChinese ? { buyer: '买方', seller: '卖方' } : { buyer: 'Buyer', seller: 'Seller' }
