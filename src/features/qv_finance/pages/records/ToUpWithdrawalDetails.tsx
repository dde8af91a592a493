import { observer } from 'mobx-react-lite'
import { QVAnimationCategory } from 'qv_animation/common/QVAnimationCategory'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { copied } from '../../actions/copied'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { MoneyRecord } from '../../calls/moneyRecords'
import { colours } from './statusColour'

const icons = {
  good: images['green_tick_icon.png'],
  bad: images['red_del_icon.png'],
  waiting: images['yellow_tick_icon.png'],
  underWay: images['yellow_tick_icon.png'],
  over: images['green_tick_icon.png'],
}

const isKnown = (text: string) => text !== '' && text !== '--'

const Actions = observer(({ record: { isInner, hash, link } }: { record: MoneyRecord }) => (
  <QVAnimationCategory
    type="SLIDE"
    config={{ duration: 800, offset: 5, directionValue: 'DOWN_UP' }}
    className="flex gap-12"
  >
    <CommonButton
      look="gray"
      className="h-48 w-auto flex-1"
      disabled={!isKnown(hash)}
      onClick={() => void copied(hash)}
    >
      {localized(isInner ? '复制工单号' : '复制Txid')}
    </CommonButton>
    {!isInner && (
      <CommonButton
        className="h-48 w-auto flex-1"
        disabled={!/^https?:\/\//.test(link)}
        onClick={() => QVModuleService.invokeByUrl(link)}
      >
        {localized('检查Txid')}
      </CommonButton>
    )}
  </QVAnimationCategory>
))

const LongText = observer(({ label, children }: { label: string; children: string }) => (
  <LabelRow label={label}>
    <span className="block w-220 select-text break-all">{children}</span>
  </LabelRow>
))

/** One deposit or withdrawal. */
export const ToUpWithdrawalDetails = observer(({ record }: { record: MoneyRecord }) => {
  const { type, amount, coin, look, status, address, isInner, hash, time, confirmations, fee } = record
  const Icon = icons[look]
  const isDeposit = type === 'toUp'
  return (
    <CommonPage
      title={localized(isDeposit ? '充值详情' : '提现详情')}
      useLargeTitle={false}
      className="bg-dark01 px-0 pb-0"
      footer={(!isInner || isKnown(hash)) && <Actions record={record} />}
    >
      <section className="flex flex-col items-center gap-8 px-16 py-24 text-center text-14 text-gray02">
        {localized(isDeposit ? '充值数量' : '提现数量')}
        <p className="break-all font-medium text-20 text-white01">
          {amount} {coin}
        </p>
        <p className={`flex items-center gap-6 text-16 ${colours[look]}`}>
          <Icon className={`size-16 ${look === 'underWay' ? 'text-yellow' : ''}`} />
          {status}
        </p>
      </section>
      <section className="flex flex-1 flex-col gap-16 rounded-t-24 bg-dark02 px-16 pt-24 pb-16 text-14">
        {isDeposit && <LabelRow label={localized('确认次数')}>{confirmations}</LabelRow>}
        <LongText label={localized(isDeposit ? '地址' : '提币地址')}>{address}</LongText>
        <LongText label={localized(isInner ? '工单号' : '交易哈希')}>{hash}</LongText>
        {!isDeposit && <LabelRow label={localized('网络费用')}>{fee}</LabelRow>}
        <LabelRow label={localized('时间')}>{QVDateUtils.formatTimestamp(time)}</LabelRow>
      </section>
    </CommonPage>
  )
})
