/** Keys and secrets that a native app would hold; the simulated exchange knows the other halves. */
export const getSettings = async (): Promise<unknown> => (await fetch('/host/settings')).json()
