import { isNotLoaded, untilLoaded } from 'platform/network'

/**
 * Runs one step of the start. What fails for want of the network, or ends with false, is taken again until it has worked.
 * Any other failure is said in the console, and the client goes on as far as it can.
 */
export const startStep = (name: string, step: () => unknown): Promise<void> =>
  untilLoaded(async () => {
    try {
      return (await step()) !== false
    } catch (error) {
      console.error(`${name} failed at the start:`, error)
      if (isNotLoaded(error)) throw error
      return true
    }
  })
