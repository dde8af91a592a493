export const LogUtil = {
  e: (message: string): void => console.error(`[E] ${message}`),
}
