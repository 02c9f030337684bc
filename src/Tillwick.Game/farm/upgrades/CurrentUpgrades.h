#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <memory>

namespace Quorvel::Tillwick {

// What the upgrades that were bought add up to. There is one for coins and one for seeds.
class CurrentUpgrades {
public:
    using Items = Kiln::Collection<std::shared_ptr<UpgradeItem>>;

    explicit CurrentUpgrades(Items bought);
    CurrentUpgrades(const CurrentUpgrades&) = delete;
    CurrentUpgrades& operator=(const CurrentUpgrades&) = delete;

    const Items items;
    const Kiln::ReadOnlyProperty<BigDouble> currentProfitMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> currentCutTimeMultiplier;
    // Upgrades of single plots count here too.
    const Kiln::ReadOnlyProperty<float> currentSeedBonusPercentage;
    // The profit of a single plot by what was bought for it.
    Kiln::Stream<float> ProfitOf(const std::string& plotName) const;

private:
    Kiln::ReadOnlyProperty<BigDouble> GlobalProduct(BoosterType type) const;
    float SeedBonusPercentage() const;
};

} // namespace Quorvel::Tillwick
