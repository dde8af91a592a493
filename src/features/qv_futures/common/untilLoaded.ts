import { wait } from 'platform/timer'

/** Tries again after 5 s, 55 s, 105 s and so on, until it has worked. */
export async function untilLoaded(load: () => Promise<boolean>): Promise<void> {
  for (let pause = 5000; !(await load()); pause += 50_000) await wait(pause)
}
