import { asTextOrEmpty, at, listOf, or, type Read, record, text } from 'platform/read'
import { every } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { QVDatabase } from 'qv_database/QVDatabase'
import { table } from 'qv_database/QVDBObject'

const versionKey = 'getCurrencyDataVersion'

/** Where the picture of a coin is. */
const CoinImage = table('CoinImage', { coinName: 'TEXT', coinImg: 'TEXT' }, { primaryKey: ['coinName'] })

/** The last of a coin's pictures, which come as JSON inside a text. */
const picture: Read<string> = (value) => {
  const pictures = listOf(record({ value: text }))(JSON.parse(text(value)))
  return text(pictures.at(-1)?.value)
}
const coin = record({ coinName: at('name', text), coinImg: at('coinArray', picture) })
const reply = record({ version: asTextOrEmpty, currencyDatas: or(listOf(coin), undefined) })

/** Asks for the coins, with a version only for what is newer, and keeps their pictures. */
async function requestGetCurrencyData({ version }: { version?: string } = {}): Promise<void> {
  const data = await General.ask('vip', 'getCurrencyData', { version }, reply)
  if (!data?.currencyDatas?.length) return
  await QVDatabase.sharedInstance.replaceObjects(CoinImage, data.currencyDatas)
  defaultQVCacheManager.saveData(versionKey, data.version)
}

let hasAsked = false
let endFirst = () => {}
/** The end of the first request: a list may be seen before it has begun. */
const first = new Promise<void>((resolve) => {
  endFirst = resolve
})

/** Loads the coins now and follows their changes. */
export function followCurrencyData(): void {
  every(30_000, async () => {
    const version = hasAsked ? defaultQVCacheManager.getData(versionKey) || undefined : undefined
    hasAsked = true
    await requestGetCurrencyData({ version }).catch((error) => console.warn(`Pictures of coins: ${error}`))
    endFirst()
  })
}

async function find(coinName: string): Promise<string | undefined> {
  const row = { where: 'coinName = ?', whereArgs: [coinName.toUpperCase()] }
  return (await QVDatabase.sharedInstance.objects(CoinImage, row))[0]?.coinImg
}

/** The address of a coin's picture. At the very first start it comes with the coins. */
export async function getCurrencyImage(coinName: string): Promise<string | undefined> {
  const known = await find(coinName)
  if (known) return known
  await first
  return find(coinName)
}
