#include "Tillwick.Game/shop/UIPets.h"

#include "Kiln/base/Format.h"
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

static const char* FormatOf(RewardType perk) {
    if (perk == RewardType::multiplyProductionTime) return "-{0}%";
    return perk == RewardType::multiplyProfitPerSeed ? "{0}%" : "{0}X";
}

Kiln::Stream<std::string> UIPets::BoostOf(const char* pet) const {
    const auto& known = *Pet::Find(pet);
    return known.BoostOf(*_player).Map([&known](float boost) {
        return Kiln::Format(FormatOf(known.Perk), PlayerNumbers::Localized(known.ShownBoost(boost)));
    });
}

} // namespace Quorvel::Tillwick
