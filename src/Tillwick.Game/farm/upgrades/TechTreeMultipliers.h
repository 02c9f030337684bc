#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"

#include <functional>

namespace Quorvel::Tillwick {

class MainArguments;
class PlayerData;

// The combined effect of the player's research, on the main farm only. Values of one kind are added up.
// Without any, a factor is 1 and an addition is 0.
class TechTreeMultipliers {
    using Value = Kiln::ReadOnlyProperty<BigDouble>;

    // Declared first, because the values are made from them.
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

    // The factor of the plot at this position.
    Value GetPlotIncomeMultiplier(int farmPosition) const;

private:
    using Test = std::function<bool(const TechTreeNodeModifier&)>;

    Value AggregateByType(TechTreeModifierType type) const;
    Value AdditionByType(TechTreeModifierType type) const;
    Value AggregateMultiplier(const Test& counts) const;
};

} // namespace Quorvel::Tillwick
