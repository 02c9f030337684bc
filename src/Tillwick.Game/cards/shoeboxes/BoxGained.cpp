#include "Tillwick.Game/cards/shoeboxes/BoxGained.h"

#include "Kiln/base/EnumText.h"

namespace Quorvel::Tillwick {

IncomeType BoxGained::Income() const {
    switch (GainType) {
    case eGainType::ad:
        return IncomeType::Ad;
    case eGainType::harvestSwipe:
        return IncomeType::Prestige;
    case eGainType::gemPurchase:
        return IncomeType::GemShopPurchase;
    case eGainType::collectionSwipe:
        return IncomeType::CollectionSwipe;
    default:
        return IncomeType::None;
    }
}

std::map<std::string, std::string> BoxGained::asDictionary() const {
    return {{"BoxAmount", std::to_string(BoxAmount)},
            {"BoxType", Kiln::EnumText(BoxType)},
            {"GainType", Kiln::EnumText(GainType)},
            {"GainDetail", GainDetail}};
}

} // namespace Quorvel::Tillwick
