/*
 * Recomputes the combined effects from all bought upgrades when their count changes. Products
 * start at 1 and the seed bonus at 0, so an empty collection has no effect.
 */
#include "Tillwick.Game/farm/upgrades/CurrentUpgrades.h"

namespace Quorvel::Tillwick {

// The collection is kept by reference and must outlive this object. The seed bonus captures this,
// so a copied or moved object would leave it with the old address.
CurrentUpgrades::CurrentUpgrades(const Items& bought)
    : items(bought), currentProfitMultiplier(GlobalProduct(BoosterType::profit)),
      currentCutTimeMultiplier(GlobalProduct(BoosterType::cutTime)),
      currentSeedBonusPercentage(
          items.Count().Map([this](std::size_t) { return SeedBonusPercentage(); }).ToProperty()) {}

Kiln::ReadOnlyProperty<BigDouble> CurrentUpgrades::GlobalProduct(BoosterType type) const {
    return items.Count()
        .Map([&items = items, type](std::size_t) {
            BigDouble product = 1;
            for (const auto& item : items)
                if (item->isGlobal && item->booster.BoosterType == type) product *= item->booster.Multiplier;
            return product;
        })
        .ToProperty();
}

Kiln::Stream<float> CurrentUpgrades::ProfitOf(const std::string& plotName) const {
    return items.Count().Map([&items = items, plotName](std::size_t) {
        float product = 1;
        for (const auto& item : items)
            if (item->PlotName == plotName && item->booster.BoosterType == BoosterType::profit)
                product *= item->booster.Multiplier;
        return product;
    });
}

float CurrentUpgrades::SeedBonusPercentage() const {
    float sum = 0;
    // Bonuses are added, not multiplied: 1.2 and 1.5 give 20 + 50 = 70 percent, where a product
    // would give 80.
    for (const auto& item : items)
        if (item->booster.BoosterType == BoosterType::seedBoost) sum += item->booster.Multiplier - 1;
    return sum * 100;
}

} // namespace Quorvel::Tillwick
