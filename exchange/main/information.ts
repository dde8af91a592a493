import type { Method } from '../call'
import { coinProfiles } from '../seed/coinProfiles'
import { Refused } from '../world/Refused'

const whole = (value: number) => value.toLocaleString('en', { maximumFractionDigits: 0 })

/** What a coin is: the one thing that is asked here. `lan` is "0" for Chinese. What is not known is left out. */
export const information: Method = ({ world, values: { coinName = '', lan } }) => {
  const coin = world.coins.get(coinName.toUpperCase())
  if (!coin) throw new Refused('1002', `There is no coin ${coinName}`)
  const language = lan === '0' ? 'zh' : 'en'
  const name = { coinName: coin.code, nameAlias: coin.names[language] }
  const profile = coinProfiles[coin.code]
  if (!profile) return name
  const { supply, maximum, issued, about } = profile
  return {
    ...name,
    marketWorth: `$${whole(Number(world.worth(coin.code)) * supply)}`,
    circlNum: whole(supply),
    publishTotal: whole(supply),
    // Some coins have no limit.
    publishMaxTotal: maximum ? whole(maximum) : '--',
    circlPercent: maximum ? String(supply / maximum) : '',
    publishTime: issued,
    introduction: about[language],
  }
}
