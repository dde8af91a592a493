import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../../../assets/images'
import { localized } from '../../../common/localized'
import { type MoneyRecord, toUpWithdrawalText } from '../../../model/moneyRecords'
import { copied } from '../../../utils/copied'

const looks = {
  good: [images['green_tick_icon.png'], 'text-green'],
  bad: [images['red_del_icon.png'], 'text-red'],
  waiting: [images['yellow_tick_icon.png'], 'text-yellow'],
  over: [images['green_tick_icon.png'], 'text-gray02'],
} as const

const Actions = observer(({ record: { isInner, hash, link } }: { record: MoneyRecord }) => {
  const isKnown = hash !== '' && hash !== '--'
  if (!isKnown) return
  return (
    <>
      <CommonButton look="gray" className="h-48 w-auto flex-1" onClick={() => void copied(hash)}>
        {localized(isInner ? '复制工单号' : '复制Txid')}
      </CommonButton>
      {!isInner && /^https?:\/\//.test(link) && (
        <CommonButton className="h-48 w-auto flex-1" onClick={() => QVModuleService.invokeByUrl(link)}>
          {localized('检查Txid')}
        </CommonButton>
      )}
    </>
  )
})

/** One deposit or withdrawal. */
export const ToUpWithdrawalDetails = observer(({ record }: { record: MoneyRecord }) => {
  const { type, amount, coin, look, status, address, isInner, hash, time, confirmations, fee } = record
  const [Icon, colour] = looks[look]
  const isDeposit = type === 'toUp'
  return (
    <CommonPage
      title={`${toUpWithdrawalText(type)}${localized('详情')}`}
      useLargeTitle={false}
      footer={<Actions record={record} />}
    >
      <section className="flex flex-col items-center gap-8 py-24 text-center text-14 text-gray02">
        {`${toUpWithdrawalText(type)} ${localized('数量')}`}
        <p className="break-all font-medium text-20 text-white01">
          {amount} {coin}
        </p>
        <p className={`flex items-center gap-6 text-16 ${colour}`}>
          <Icon className="size-16" />
          {status}
        </p>
      </section>
      {isDeposit && <LabelRow label={localized('确认次数')}>{confirmations}</LabelRow>}
      <LabelRow label={localized(isDeposit ? '地址' : '提币地址')}>
        <span className="block w-220 select-text break-all">{address}</span>
      </LabelRow>
      <LabelRow label={localized(isInner ? '工单号' : '交易哈希')}>
        <span className="block w-220 select-text break-all">{hash}</span>
      </LabelRow>
      {!isDeposit && <LabelRow label={localized('网络费用')}>{fee}</LabelRow>}
      <LabelRow label={localized('时间')}>{QVDateUtils.formatTimestamp(time)}</LabelRow>
    </CommonPage>
  )
})
