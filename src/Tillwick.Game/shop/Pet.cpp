/*
 * Holds the table of pets and works out from the player's lasting boosts which of them are owned.
 * Perk picks the property in BoostOf, IsOwnedBy compares it with the value that has no effect, and
 * ShownBoost turns it into the number for the text.
 */
#include "Tillwick.Game/shop/Pet.h"

#include "Tillwick.Game/farm/rewards/RewardKind.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

// Each perk stands here once, and ownership depends on that: two pets with the same perk would
// share one boost and so be owned together. Find returns pointers into this list.
const std::vector<Pet> Pet::All{
    {"brusk.pet.pet1", PetKind::Cat, "cat", RewardType::multiplyMarketSeeds},
    {"brusk.pet.pet2", PetKind::Dog, "dog", RewardType::multiplyOfflineCoins},
    {"brusk.pet.pet3", PetKind::Cat, "cat-black", RewardType::addDailyFreeShoebox},
    {"brusk.pet.pet4", PetKind::Cat, "cat-white", RewardType::multiplyProductionTime},
    {"brusk.pet.pet5", PetKind::Dog, "poodle", RewardType::multiplyProfitPerSeed},
    {"brusk.pet.pet6", PetKind::Dog, "dog-brown", RewardType::multiplyOnlineProfits},
};

const Pet* Pet::Find(const std::string& productName) {
    const auto pet = std::ranges::find(All, productName, &Pet::Name);
    return pet == All.end() ? nullptr : &*pet;
}

Kiln::ReadOnlyProperty<float> Pet::BoostOf(const PlayerData& player) const {
    switch (Perk) {
    case RewardType::multiplyMarketSeeds:
        return player.DurableMarketSeedMultiplier;
    case RewardType::multiplyOfflineCoins:
        return player.DurableOfflineCoinMultiplier;
    case RewardType::multiplyProductionTime:
        return player.DurableProductionTimeMultiplier;
    case RewardType::multiplyProfitPerSeed:
        return player.DurableProfitPerSeedMultiplier;
    case RewardType::multiplyOnlineProfits:
        return player.DurableOnlineProfitsMultiplier;
    // Serves addDailyFreeShoebox, the one perk in the table without a case above. A pet with a new
    // perk needs its own case, or it would be given the shoebox count.
    default:
        return player.DurableFreeDailyShoeboxes.Map([](int boxes) { return static_cast<float>(boxes); })
            .ToProperty();
    }
}

Kiln::ReadOnlyProperty<bool> Pet::IsOwnedBy(const PlayerData& player) const {
    // The value without effect is 0 for a count of boxes and 1 for a factor.
    const float neutral = Perk == RewardType::addDailyFreeShoebox ? 0 : 1;
    return BoostOf(player).Map([neutral](float boost) { return boost != neutral; }).ToProperty();
}

float Pet::ShownBoost(float boost) const {
    // Two perks are shown as percentages: a profit factor of 1.25 gives 25, and a production time
    // factor of 0.8 gives 20, the time saved. Rounding removes the remainders of float arithmetic.
    // Other boosts are shown unchanged.
    if (Perk == RewardType::multiplyProfitPerSeed) return std::round((boost - 1) * 100);
    if (Perk == RewardType::multiplyProductionTime) return std::round((1 - boost) * 100);
    return boost;
}

} // namespace Quorvel::Tillwick
