import type { Method } from '../../call'
import { createCountries } from '../../world/countries'

let made: ReturnType<typeof createCountries> | undefined

export const getCountries: Method = () => {
  made ??= createCountries((region) => `https://img1.example.org/flag/${region}.svg`)
  return made
}
