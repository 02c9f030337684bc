/*
 * Offers the boost of each pet to the scene as a stream of texts. The getters pass fixed pet ids
 * to BoostOf, which maps the pet's stream of numbers through BoostText, so the text changes with
 * the number.
 */
#include "Tillwick.Game/shop/UIPets.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/Pet.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIPets> listed;

void UIPets::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIPets>(info)
        .Member("Cat1Multiplier", &UIPets::Cat1Multiplier)
        .Member("Cat2Multiplier", &UIPets::Cat2Multiplier)
        .Member("Cat3Multiplier", &UIPets::Cat3Multiplier)
        .Member("Dog1Multiplier", &UIPets::Dog1Multiplier)
        .Member("Dog2Multiplier", &UIPets::Dog2Multiplier)
        .Member("Dog3Multiplier", &UIPets::Dog3Multiplier);
}

// Production time flips the sign: a boost of -0.5 reaches Percent as 0.5. Perks other than the two
// percentages count as multipliers, so 2 becomes "2X".
static std::string BoostText(RewardType perk, float boost) {
    if (perk == RewardType::multiplyProductionTime) return PlayerNumbers::Percent(-boost);
    if (perk == RewardType::multiplyProfitPerSeed) return PlayerNumbers::Percent(boost);
    return PlayerNumbers::Localized(boost) + "X";
}

Kiln::Stream<std::string> UIPets::BoostOf(const char* pet) const {
    // The result of Find is used unchecked, so the id must belong to a known pet. The lambda keeps
    // a reference to that pet, which must outlive the stream.
    const auto& known = *Pet::Find(pet);
    return known.BoostOf(*_player).Map(
        [&known](float boost) { return BoostText(known.Perk, known.ShownBoost(boost)); });
}

} // namespace Quorvel::Tillwick
