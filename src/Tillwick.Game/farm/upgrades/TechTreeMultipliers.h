#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"

#include <functional>

namespace Quorvel::Tillwick {

class MainArguments;
class PlayerData;

// What the player's research adds up to. It counts on the main farm only. Nodes of one kind are added to each
// other; without any, a factor is 1 and an addition is 0.
class TechTreeMultipliers {
    using Value = Kiln::ReadOnlyProperty<BigDouble>;

    // First, as the values are made with them.
    const MainArguments& _arguments;
    const PlayerData& _player;

public:
    TechTreeMultipliers(const MainArguments& arguments, const PlayerData& player);

    const Value AddToChickadeeCoinMultiplier;
    const Value AddToChickadeeSeedMultiplier;
    const Value AddToRainProfitMultiplier;
    const Value AddToShoeBoxFromAdsChance;
    const Value ChikadeeDurationMultiplier;
    const Value CoinUpgradePriceMultiplier;
    const Value GlobalProfitMultiplier;
    const Value OfflineProfitMultiplier;
    const Value OnlineProfitMultiplier;
    const Value PrestigeSeedMultiplier;
    const Value SeedUpgradePriceMultiplier;
    const Value SiloProfitMultiplier;
    const Value SunDurationMultiplier;
    const Value SunProfitMultiplier;

    // The factor of the plot at that position.
    Value GetPlotIncomeMultiplier(int farmPosition) const;

private:
    using Test = std::function<bool(const TechTreeNodeModifier&)>;

    Value AggregateByType(TechTreeModifierType type) const;
    Value AdditionByType(TechTreeModifierType type) const;
    Value AggregateMultiplier(const Test& counts) const;
};

} // namespace Quorvel::Tillwick
