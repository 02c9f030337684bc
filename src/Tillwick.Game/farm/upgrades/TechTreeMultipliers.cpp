#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using Type = TechTreeModifierType;

TechTreeMultipliers::TechTreeMultipliers(const MainArguments& arguments, const PlayerData& player)
    : _arguments(arguments), _player(player),
      AddToChickadeeCoinMultiplier(AdditionByType(Type::AddToChickadeeCoinMultiplier)),
      AddToChickadeeSeedMultiplier(AdditionByType(Type::AddToChickadeeSeedMultiplier)),
      AddToRainProfitMultiplier(AdditionByType(Type::AddToRainProfitMultiplier)),
      AddToShoeBoxFromAdsChance(AdditionByType(Type::AddToShoeBoxFromAdsChance)),
      ChikadeeDurationMultiplier(AggregateByType(Type::ChikadeeDurationMultiplier)),
      CoinUpgradePriceMultiplier(AggregateByType(Type::CoinUpgradePriceMultiplier)),
      GlobalProfitMultiplier(AggregateByType(Type::GlobalProfitMultiplier)),
      OfflineProfitMultiplier(AggregateByType(Type::OfflineProfitMultiplier)),
      OnlineProfitMultiplier(AggregateByType(Type::OnlineProfitMultiplier)),
      PrestigeSeedMultiplier(AggregateByType(Type::PrestigeSeedMultiplier)),
      SeedUpgradePriceMultiplier(AggregateByType(Type::SeedUpgradePriceMultiplier)),
      SiloProfitMultiplier(AggregateByType(Type::SiloProfitMultiplier)),
      SunDurationMultiplier(AggregateByType(Type::SunDurationMultiplier)),
      SunProfitMultiplier(AggregateByType(Type::SunProfitMultiplier)) {}

Kiln::ReadOnlyProperty<BigDouble> TechTreeMultipliers::GetPlotIncomeMultiplier(int farmPosition) const {
    return AggregateMultiplier([farmPosition](const TechTreeNodeModifier& modifier) {
        return modifier.Type == Type::IncreasePlotIncome && modifier.Parameter == farmPosition;
    });
}

Kiln::ReadOnlyProperty<BigDouble> TechTreeMultipliers::AggregateByType(Type type) const {
    return AggregateMultiplier(
        [type](const TechTreeNodeModifier& modifier) { return modifier.Type == type; });
}

Kiln::ReadOnlyProperty<BigDouble> TechTreeMultipliers::AdditionByType(Type type) const {
    return AggregateByType(type).Map([](BigDouble factor) { return factor - 1; }).ToProperty();
}

Kiln::ReadOnlyProperty<BigDouble> TechTreeMultipliers::AggregateMultiplier(const Test& counts) const {
    std::vector<Kiln::Stream<BigDouble>> values;
    if (_arguments.IsMainLocation())
        for (const auto& [id, node] : _player.TechTreeNodeProgress)
            if (counts(node->Config->Modifier)) values.push_back(node->ModifierValue);
    return Kiln::CombineLatest(values, BigDouble(1), std::plus<>()).ToProperty();
}

} // namespace Quorvel::Tillwick
