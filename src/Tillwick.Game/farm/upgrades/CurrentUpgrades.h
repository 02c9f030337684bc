#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/upgrades/UpgradeItem.h"

#include <memory>

namespace Quorvel::Tillwick {

// The combined effect of the upgrades that the player has bought. There is one object for coin upgrades and
// one for seed upgrades.
class CurrentUpgrades {
public:
    using Items = Kiln::Collection<std::shared_ptr<UpgradeItem>>;

    explicit CurrentUpgrades(const Items& bought);
    CurrentUpgrades(const CurrentUpgrades&) = delete;
    CurrentUpgrades& operator=(const CurrentUpgrades&) = delete;

    const Items& items;
    const Kiln::ReadOnlyProperty<BigDouble> currentProfitMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> currentCutTimeMultiplier;
    // Upgrades of single plots count here too.
    const Kiln::ReadOnlyProperty<float> currentSeedBonusPercentage;
    // The profit factor from a single plot's upgrades.
    Kiln::Stream<float> ProfitOf(const std::string& plotName) const;

private:
    Kiln::ReadOnlyProperty<BigDouble> GlobalProduct(BoosterType type) const;
    float SeedBonusPercentage() const;
};

} // namespace Quorvel::Tillwick
