import { observed } from 'platform/PageState'

export type HomeTab = 'home' | 'trans' | 'diff' | 'finance' | 'message'

/** The chosen tab of the home screen. Features switch it by assigning another. */
export const homeTabs = observed({ chosen: 'home' as HomeTab })
