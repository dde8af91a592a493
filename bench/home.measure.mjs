/** The home page with its live lists: when it stands, and when it is scrolled. */
export default async function home({ open, frames, scroll, print }) {
  const page = await open('/')
  await page.getByText('BTC').first().waitFor()
  await page.waitForTimeout(2000)
  print(`standing still: ${await frames(page, () => page.waitForTimeout(4000))}`)
  print(`scrolled: ${await frames(page, () => scroll(page))}`)
  await page.context().close()
}
