#include "Tillwick.Game/cards/shoeboxes/BoxGained.h"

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

EventParameters BoxGained::asDictionary() const {
    return {
        {"BoxAmount", BoxAmount}, {"BoxType", BoxType}, {"GainType", GainType}, {"GainDetail", GainDetail}};
}

} // namespace Quorvel::Tillwick
