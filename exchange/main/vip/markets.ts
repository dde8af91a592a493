import type { Call, Method } from '../../call'
import { marginTerms } from '../../world/Loans'
import type { SpotMarket } from '../../world/SpotMarket'

const version = 1

/** A market with its rules. Kinds matter: the client refuses the whole list for one that is another. */
function pair({ world }: Call, market: SpotMarket, isWhite: boolean) {
  const { launch, hasMargin } = market
  const { multiple, forceRepayRate, noticeRate, dailyInterest } = marginTerms
  const place = [...world.spotMarkets.keys()].indexOf(market.symbol)
  return {
    symbol: market.symbol,
    marketName: market.name,
    currencyType: market.coin,
    exchangeType: market.quote,
    numberBixDian: market.amountDigits,
    exchangeBixDian: market.priceDigits,
    marketDepth: market.steps,
    marketLength: [10, 20, 50],
    minAmount: Number(`1e-${market.amountDigits}`),
    minSize: 1,
    prizeRange: '',
    newTag: launch ? 1 : 0,
    hotTag: place < 3 ? 1 : 0,
    spark: 0,
    isTrans: 1,
    area: market.quote === 'DQ' ? 2 : 1,
    isVisible: 1,
    isHidden: market.isHidden ? 1 : 0,
    isWhiteUser: isWhite ? 1 : 0,
    lever: hasMargin ? 1 : 0,
    isCross: hasMargin ? 1 : 0,
    ...(hasMargin && {
      leverMultiple: multiple,
      forceRepayRate,
      noticeRate,
      leverMultipleInterest: dailyInterest,
      crossMultiple: multiple,
      crossForceRepayRate: forceRepayRate,
    }),
    ...(launch && {
      rocketLastEndTime: launch.end,
      rocketState: 0,
      rocketOpenPrice: '1',
      openTime: launch.openTime,
      rocketSingleMaxBuyNumber: launch.maxBuy,
      rocketSingleMaxSellNumber: launch.maxSell,
      rocketHoldQvAmount: launch.hold,
      upThresholdPrice: launch.highest,
      downThresholdPrice: launch.lowest,
      preStopTime: launch.preStopTime,
    }),
  }
}

/** All markets; to a client that has them already, those that a launch may have changed. */
export const getNewAllPairsV3: Method = (call) => {
  const { world, guest, values } = call
  const isKnown = Number(values.version) === version
  const markets = [...world.spotMarkets.values()].filter(
    ({ isHidden, launch }) => (values.canSearchHidden === '1' || !isHidden) && (!isKnown || launch),
  )
  return {
    version,
    transArea: ['USDT', 'DQ'],
    transPairs: markets.map((market) => pair(call, market, guest?.isWhite ?? false)),
  }
}

export const getMarketList: Method = ({ world, user }) => ({
  marketList: world.favourites.of(user.userId, 'spot').map(({ id, marketName, createTime }) => ({
    id,
    marketName,
    createTime,
    userId: user.userId,
    lever: 0,
    third: 0,
    platform: 1,
    status: 1,
  })),
})

export const doEditUserMarket: Method = ({ world, user, need }) => {
  const marketName = need('marketName')
  if (need('status', '1', '2') === '1') {
    world.marketNamed(marketName)
    world.favourites.add(user.userId, 'spot', marketName)
  } else world.favourites.remove(user.userId, 'spot', marketName)
}
