/** Runs one step of the start. What fails is said in the console, and the client goes on as far as it can. */
export async function startStep(name: string, step: () => unknown): Promise<void> {
  try {
    await step()
  } catch (error) {
    console.error(`${name} failed at the start:`, error)
  }
}
