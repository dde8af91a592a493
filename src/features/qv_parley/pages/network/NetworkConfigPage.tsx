import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { copy } from 'qv_common/utils/copy'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { localized } from '../../assets/localized'
import { NetworkConfigPageState } from './NetworkConfigPageState'

/** How the user's line to the exchange is, with all that support wants to know. Its labels are the same in each language. */
export const NetworkConfigPage = page(
  (_: object) => new NetworkConfigPageState(),
  ({ shown, test }) => (
    <CommonPage title="IOS testfly" centerTitle useLargeTitle={false} className="gap-16 pt-16">
      <div className="flex items-center">
        <Station name="DNS" isLit={shown.dnsTime !== ''} />
        <Way time={shown.dnsTime} />
        <Station name="You" isLit={shown.dnsTime !== ''} />
        <Way time={shown.cdnTime} />
        <Station name="CDN" isLit={shown.cdnTime !== ''} />
      </div>
      <CommonButton
        className="h-44 w-full rounded-22 bg-linear-to-r from-(--qv_parley-netWork-purpleCircleBg) to-main"
        onClick={test}
      >
        Speed Test
      </CommonButton>
      <Answer title="Origin Params" text={shown.originParams} className="h-58" />
      <div className="flex justify-between gap-8 text-14 text-white02">
        <Value label="Your Area：" text={shown.yourArea} />
        <Value label="Line Area：" text={shown.lineArea} />
      </div>
      <Answer text={shown.area} className="h-80" />
      <Answer title="Details" text={shown.details} className="h-271" />
    </CommonPage>
  ),
)

const Station = observer(({ name, isLit }: { name: string; isLit: boolean }) => (
  <span
    className={`grid h-32 w-52 shrink-0 place-items-center rounded-16 border text-14 text-white01 ${isLit ? 'border-(--qv_parley-netWork-purpleBorder)' : 'border-(--qv_parley-netWork-noPurpleBorder)'}`}
  >
    {name}
  </span>
))

const Way = observer(({ time }: { time: string }) => {
  const line = time ? 'border-red' : 'border-(--qv_parley-netWork-purpleCircleBg) border-dashed'
  return (
    <>
      <i className={`min-w-4 flex-1 border-t ${line}`} />
      <span className="px-4 text-12 text-white02">{time ? `${time} ms` : '···'}</span>
      <i className={`min-w-4 flex-1 border-t ${line}`} />
    </>
  )
})

const Value = observer(({ label, text }: { label: string; text: string }) => (
  <span>
    {label}
    <b className="font-medium text-(--qv_parley-netWork-purpleText)">{text}</b>
  </span>
))

/** A tap copies all of it. */
const Answer = observer(({ title, text, className }: { title?: string; text: string; className: string }) => (
  <section>
    {title && <h2 className="mb-8 text-14 text-white02">{title}</h2>}
    <button
      type="button"
      className={`block w-full overflow-y-auto break-all rounded-8 bg-dark01/31 p-8 text-left text-12 text-gray02 ${className}`}
      onClick={() => copy(text, localized('复制成功'))}
    >
      <span className="block min-h-full">{text}</span>
    </button>
  </section>
))
