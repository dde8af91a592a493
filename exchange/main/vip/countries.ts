import type { Method } from '../../call'
import { createCountries } from '../../seed/countries'
import { address } from '../../shared/addresses'

let made: ReturnType<typeof createCountries> | undefined

export const getCountries: Method = () => {
  made ??= createCountries((region) => address('img1', `/flag/${region}.svg`))
  return made
}
