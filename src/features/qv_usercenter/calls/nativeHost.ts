import { channel } from 'platform/channels'
import { HexColor } from 'qv_common/utils/HexColor'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'

const host = channel('qv_usercenter')
const colour = (name: string) => HexColor.toHex(ThemeManager.colors(`qv_common.${name}`))

/** Gives the colours and the language of the client to the host's screen that films a user for the verification. */
export function dressLivenessScreen(): void {
  host.tell('setNativeAuthColor', {
    livenessRootColor: colour('dark02'),
    livenessTextColor: colour('white02'),
    livenessHintTextColor: colour('dark06'),
    livenessFailedHintTextColor: colour('red'),
    themeStyle: ThemeManager.style === 'dark' ? 1 : 0,
  })
  host.tell('setLanguage', { language: Localized.nativeLocalString })
}

export const getMacAddress = () => host.invoke<string>('getMacAddress', {})

/** What the host may ask of this package. */
export function answerHost(calls: Record<'callVideoSubmit' | 'showTransitionPage', (args: unknown) => unknown>): void {
  for (const [method, answer] of Object.entries(calls)) host.handle(method, answer)
}
