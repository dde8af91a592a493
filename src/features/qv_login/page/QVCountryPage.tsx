import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { listOf, record } from 'platform/read'
import { General } from 'qv_common/network/General'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { CountryInfo, searchCountries, withMainFirst } from '../model/CountryInfo'

const Countries = record({ countries: listOf(CountryInfo), hotCountries: listOf(CountryInfo) })

const byEnglishName = (a: CountryInfo, b: CountryInfo) =>
  a.englishName.toLowerCase() < b.englishName.toLowerCase() ? -1 : 1

export class QVCountryPageState extends PageState {
  readonly search = new TextController()
  countries: readonly CountryInfo[] = []
  hot: readonly CountryInfo[] = []

  override initState(): void {
    const show = ({ countries, hotCountries }: ReturnType<typeof Countries>) =>
      this.setState(() => {
        this.countries = countries.sort(byEnglishName)
        this.hot = withMainFirst(hotCountries)
      })
    void General.ask('vip', 'getCountries', {}, Countries, { useCacheCallback: show }).then(
      (reply) => reply && show(reply),
    )
  }

  get found(): readonly CountryInfo[] {
    return searchCountries(this.countries, this.search.text)
  }
}

interface Props {
  /** With nothing when the user cancels. */
  onChoice: (country?: CountryInfo) => void
}

/** Picks a country or region with its calling code. */
export const QVCountryPage = page(
  () => new QVCountryPageState(),
  ({ search, found, hot }, { onChoice }: Props) => (
    <main className="flex h-full flex-col bg-dark02 pt-[env(safe-area-inset-top)]">
      <CommonSearchTextField
        controller={search}
        placeholder={localized('search_input_hint')}
        className="my-2 shrink-0 pl-16"
      >
        <button type="button" className="h-44 px-16 font-medium text-14 text-main" onClick={() => onChoice()}>
          {localized('cancel')}
        </button>
      </CommonSearchTextField>
      <div className="min-h-0 flex-1 overflow-y-auto px-16 pb-[env(safe-area-inset-bottom)]">
        {(!search.text.trim() || !found.length) && (
          <Section title={localized('country_hot_district')}>
            {hot.map((country) => (
              <Row key={country.id} country={country} onChoice={onChoice} hasFlag />
            ))}
          </Section>
        )}
        {found.length > 0 && (
          <Section title={localized('country_district')}>
            {found.map((country) => (
              <Row key={country.id} country={country} onChoice={onChoice} />
            ))}
          </Section>
        )}
      </div>
    </main>
  ),
)

const Section = observer(({ title, children }: { title: string; children: ReactNode }) => (
  <section className="pt-12">
    <h2 className="border-dark04 border-b-[0.5px] py-8 text-14 text-gray02">{title}</h2>
    {children}
  </section>
))

const Flag = images['icon_country_china.png']

const Row = observer(({ country, onChoice, hasFlag }: Props & { country: CountryInfo; hasFlag?: boolean }) => (
  <button
    type="button"
    className="flex h-48 w-full items-center gap-8 text-left text-16 active:opacity-60"
    onClick={() => onChoice(country)}
  >
    {hasFlag && (
      <span className="size-20 shrink-0 overflow-hidden rounded-10">
        <CommonImage src={country.icon} className="size-20 object-cover" placeholder={<Flag className="size-20" />} />
      </span>
    )}
    <span className="min-w-0 flex-1 truncate text-white01">
      {Localized.language === 'zh' ? country.name : country.englishName}
    </span>
    <span className="text-gray02">{country.code}</span>
  </button>
))
