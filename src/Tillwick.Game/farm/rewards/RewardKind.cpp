/*
 * Holds the table that says, for each reward type, how it is granted, to whom and on which
 * balance. Of finds a row by using the type's number as the index, so the order of the rows has to
 * follow the enum. A check at compile time guards that order.
 */
#include "Tillwick.Game/farm/rewards/RewardKind.h"

#include <array>

namespace Quorvel::Tillwick {

namespace {

using enum RewardType;
using enum RewardGroup;
using enum RewardOwner;

// A row without an owner gets Player, and one without a currency gets Any. A new type needs its
// row at the same position as in RewardType. Mind the case: none is a type, None a group.
constexpr auto kinds = std::to_array<RewardKind>({
    {addToGems, Resource, Player, CurrencyType::Gem},
    {addToCoins, Resource, Farm, CurrencyType::Coin},
    {addToSeeds, Resource, Farm, CurrencyType::Seed},
    {multiplySun, Booster},
    {multiplyCloud, Booster},
    {shoeboxFromAdChanceTo, Booster},
    {multiplySeeds, Resource, Farm, CurrencyType::Seed},
    {addToShoeboxes, Resource, Player, CurrencyType::Gacha},
    {multiplyCoins, Resource, Farm, CurrencyType::Coin},
    {multiplyGlobal, Booster},
    {addToHours, Booster, Farm},
    {addToDays, Booster, Farm},
    {addToExp, Resource, Player, CurrencyType::Exp},
    {none, None},
    {addToTime, Booster, Farm},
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
    {multiplyEventSun, Event},
    {multiplyEventCloud, Event},
    {openPlotsNext, Booster, Farm},
    {openPlotsFromStart, Booster, Farm},
    {multiplyEventProfits, Event},
    {multiplyEventProductionSpeed, Event},
    {claimSeeds, Resource, Farm, CurrencyType::Seed},
    {addToResearchTokens, Resource, Player, CurrencyType::ResearchToken},
    {eventVip, Event},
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
    // The loop sees only the rows that exist, so rows missing at the end would pass it. This
    // comparison catches them, and has to name the new last type when the enum grows at its end.
    return kinds.back().Type == xpHarvest;
}
static_assert(EachStandsInItsPlace());

} // namespace

// A number beyond the table raises std::out_of_range instead of reading past the end.
const RewardKind& RewardKind::Of(RewardType type) { return kinds.at(static_cast<std::size_t>(type)); }

} // namespace Quorvel::Tillwick
