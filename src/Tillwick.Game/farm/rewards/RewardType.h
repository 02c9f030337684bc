#pragma once

namespace Quorvel::Tillwick {

// The kinds of gain that the game can grant. In tables an X follows the name, so no name may contain a
// capital X.
enum class RewardType {
    addToGems,
    addToCoins,
    addToSeeds,
    multiplySun,
    multiplyCloud,
    shoeboxFromAdChanceTo,
    multiplySeeds,
    addToShoeboxes,
    multiplyCoins,
    multiplyGlobal,
    addToHours,
    addToDays,
    addToExp,
    none,
    addToTime,
    randomGachaPieces,
    uniqueGachaPieces,
    levelsToCrop,
    multiplyMarketSeeds,
    multiplyOfflineCoins,
    selectionGachabox,
    upgradeSilo,
    completeEventGoals,
    addToCropSelection,
    addToSunMultiplier,
    addToCloudMultiplier,
    uniqueGachaPiecesLocked,
    multiplyEventSun,
    multiplyEventCloud,
    openPlotsNext,
    openPlotsFromStart,
    multiplyEventProfits,
    multiplyEventProductionSpeed,
    claimSeeds,
    addToResearchTokens,
    eventVip,
    dailyGems,
    multiplyOnlineProfits,
    multiplyProfitPerSeed,
    multiplyProductionTime,
    addDailyFreeShoebox,
    unlock,
    xpHarvest
};

// The features that an unlock reward switches on, by the names that tables use.
enum class FeatureUnlock {
    planting,
    farm_shop,
    cloud,
    sun,
    chickadee,
    market,
    daily_goals,
    event_farms,
    daily_login_rewards,
    shoeboxes,
    silo,
    workshop,
    gifting,
    gems,
    seeds,
    plot_disc_state,
    earnings_per_second,
    more_games,
    xpHarvest
};

} // namespace Quorvel::Tillwick
