import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { listOf, record, recordsOf } from 'platform/read'
import { untilDone } from 'platform/timer'
import { General } from 'qv_common/network/General'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { CountryInfo, loadLetters, searchCountries, sortLettersOf, withMainFirst } from '../../model/CountryInfo'

const Countries = record({ countries: listOf(CountryInfo), hotCountries: recordsOf(CountryInfo) })

const byEnglishName = (a: CountryInfo, b: CountryInfo) =>
  a.englishName.toLowerCase() < b.englishName.toLowerCase() ? -1 : 1

type Choose = (country?: CountryInfo) => void

export class QVCountryPageState extends PageState {
  readonly search = new TextController()
  countries?: readonly CountryInfo[] = undefined
  failed = false
  hot: readonly CountryInfo[] = []
  #isFresh = false

  constructor(private readonly close: Choose) {
    super()
  }

  override initState(): void {
    void loadLetters()
    this.whileVisible(
      () => [],
      () => untilDone(5000, this.load),
    )
  }

  readonly load = async (): Promise<boolean> => {
    const show = ({ countries, hotCountries }: ReturnType<typeof Countries>) =>
      this.setState(() => {
        this.countries = countries.sort(byEnglishName)
        this.hot = withMainFirst(hotCountries)
      })
    const reply = await General.ask('vip', 'getCountries', {}, Countries, { useCacheCallback: show })
    this.failed = !reply
    if (reply) show(reply)
    this.#isFresh ||= !!reply
    return !!reply
  }

  /** Countries of the kept answer are sorted by whole syllables, those of a new one by their first letters. */
  choose(country: CountryInfo): void {
    this.close({ ...country, sortLetters: sortLettersOf(country.name, this.#isFresh ? 'first' : 'pinyin') })
  }

  get found(): readonly CountryInfo[] {
    return searchCountries(this.countries ?? [], this.search.text)
  }
}

interface Props {
  /** With nothing when the user cancels. */
  close: Choose
}

/** Picks a country or region with its calling code. */
export const QVCountryPage = page(
  ({ close }: Props) => new QVCountryPageState(close),
  (page, { close }) => (
    <main className="flex h-full flex-col bg-dark02 pt-[env(safe-area-inset-top)]">
      <h1 className="sr-only">{localized('country_district')}</h1>
      <CommonSearchTextField
        controller={page.search}
        placeholder={localized('search_input_hint')}
        className="my-2 shrink-0 pl-16"
      >
        <button type="button" className="h-44 px-16 font-medium text-14 text-main" onClick={() => close()}>
          {localized('cancel')}
        </button>
      </CommonSearchTextField>
      <CommonStateView data={page.countries} failed={page.failed} onRetry={page.load}>
        {() => <Lists page={page} />}
      </CommonStateView>
    </main>
  ),
)

const Lists = observer(({ page }: { page: QVCountryPageState }) => (
  <div className="min-h-0 flex-1 overflow-y-auto px-16 pb-(--foot)">
    {(!page.search.text.trim() || !page.found.length) && (
      <Section title={localized('country_hot_district')}>
        {page.hot.map((country) => (
          <Row key={country.id} country={country} onTap={() => page.choose(country)} hasFlag />
        ))}
      </Section>
    )}
    {page.found.length > 0 && (
      <Section title={localized('country_district')}>
        {page.found.map((country) => (
          <Row key={country.id} country={country} onTap={() => page.choose(country)} />
        ))}
      </Section>
    )}
  </div>
))

const Section = observer(({ title, children }: { title: string; children: ReactNode }) => (
  <section className="pt-12">
    <h2 className="border-dark04 border-b-[0.5px] py-8 text-14 text-gray02">{title}</h2>
    {children}
  </section>
))

const Flag = images['icon_country_china.png']

interface RowProps {
  country: CountryInfo
  hasFlag?: boolean
  onTap: () => void
}

const Row = observer(({ country, hasFlag, onTap }: RowProps) => (
  <button
    type="button"
    className="flex h-48 w-full items-center gap-8 text-left text-16 active:opacity-60"
    onClick={onTap}
  >
    {hasFlag && (
      <span className="size-20 shrink-0 overflow-hidden rounded-10 ring-1 ring-dark04">
        <CommonImage src={country.icon} className="size-20 object-cover" placeholder={<Flag className="size-20" />} />
      </span>
    )}
    <span className="min-w-0 flex-1 truncate text-white01">
      {Localized.language === 'zh' ? country.name : country.englishName}
    </span>
    <span className="text-gray02">{country.code}</span>
  </button>
))
