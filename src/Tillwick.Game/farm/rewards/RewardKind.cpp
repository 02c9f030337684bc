#include "Tillwick.Game/farm/rewards/RewardKind.h"

#include <array>

namespace Quorvel::Tillwick {

namespace {

using enum RewardType;
using enum RewardGroup;

constexpr auto kinds = std::to_array<RewardKind>({
    {addToGems, Resource, CurrencyType::Gem},
    {addToCoins, Resource, CurrencyType::Coin},
    {addToSeeds, Resource, CurrencyType::Seed},
    {multiplySun, Booster},
    {multiplyCloud, Booster},
    {shoeboxFromAdChanceTo, Booster},
    {multiplySeeds, Resource, CurrencyType::Seed},
    {addToShoeboxes, Resource, CurrencyType::Gacha},
    {multiplyCoins, Resource, CurrencyType::Coin},
    {multiplyGlobal, Booster},
    {addToHours, Booster},
    {addToDays, Booster},
    {addToExp, Resource, CurrencyType::Exp},
    {none, None},
    {addToTime, Booster},
    {randomGachaPieces, Crop},
    {uniqueGachaPieces, Crop},
    {levelsToCrop, Crop},
    {multiplyMarketSeeds, Booster},
    {multiplyOfflineCoins, Booster},
    {selectionGachabox, None},
    {upgradeSilo, Booster},
    {completeEventGoals, Booster},
    {addToCropSelection, Booster},
    {addToSunMultiplier, Booster},
    {addToCloudMultiplier, Booster},
    {uniqueGachaPiecesLocked, Crop},
    {multiplyEventSun, None},
    {multiplyEventCloud, None},
    {openPlotsNext, Booster},
    {openPlotsFromStart, Booster},
    {multiplyEventProfits, None},
    {multiplyEventProductionSpeed, None},
    {claimSeeds, Resource, CurrencyType::Seed},
    {addToResearchTokens, Resource, CurrencyType::ResearchToken},
    {eventVip, None},
    {dailyGems, Booster},
    {multiplyOnlineProfits, Booster},
    {multiplyProfitPerSeed, Booster},
    {multiplyProductionTime, Booster},
    {addDailyFreeShoebox, Booster},
    {unlock, Booster},
    {xpHarvest, None},
});

constexpr bool EachStandsInItsPlace() {
    for (std::size_t i = 0; i < kinds.size(); ++i)
        if (kinds[i].Type != static_cast<RewardType>(i)) return false;
    return kinds.back().Type == xpHarvest;
}
static_assert(EachStandsInItsPlace());

} // namespace

const RewardKind& RewardKind::Of(RewardType type) { return kinds.at(static_cast<std::size_t>(type)); }

} // namespace Quorvel::Tillwick
