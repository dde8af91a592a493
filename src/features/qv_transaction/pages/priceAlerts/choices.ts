import { localized } from '../../assets/localized'

/** Choices by the exchange's numbers, in the order in which they are offered. */
const choices = <Text extends Parameters<typeof localized>[0]>(
  all: readonly (readonly [value: number, text: Text])[],
) => ({
  options: () => all.map(([value, text]) => ({ value, title: localized(text) })),
  text(value?: number): string {
    const chosen = all.find(([one]) => one === value)
    return chosen ? localized(chosen[1]) : '--'
  },
})

/** How often the exchange tells the user. */
export const REMIND_FRE = choices([
  [0, '仅提醒一次'],
  [1, '每日提醒'],
  [2, '每小时提醒'],
])

/** How it does so. */
export const REMIND_TYPE = choices([
  [2, 'APP提醒'],
  [1, '短信提醒'],
  [3, 'APP提醒、短信提醒'],
])
