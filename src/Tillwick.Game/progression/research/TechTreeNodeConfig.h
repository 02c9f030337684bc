#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// What a research node raises.
enum class TechTreeModifierType {
    IncreasePlotIncome,
    GlobalProfitMultiplier,
    SunDurationMultiplier,
    SunProfitMultiplier,
    OnlineProfitMultiplier,
    AddToShoeBoxFromAdsChance,
    CoinUpgradePriceMultiplier,
    SeedUpgradePriceMultiplier,
    PrestigeSeedMultiplier,
    AddToRainProfitMultiplier,
    SiloProfitMultiplier,
    OfflineProfitMultiplier,
    ChikadeeDurationMultiplier,
    AddToChickadeeCoinMultiplier,
    AddToChickadeeSeedMultiplier,
};

struct TechTreeNodeModifier {
    TechTreeModifierType Type = TechTreeModifierType::IncreasePlotIncome;
    BigDouble Value;            // for each level
    std::int32_t Parameter = 0; // the farm position for IncreasePlotIncome
};

// One node of the research tree.
struct TechTreeNodeConfig {
    std::string ID;
    std::string LocKey;
    TechTreeNodeModifier Modifier;
    std::int32_t MaxUpgrades = 0;            // 0 is without end
    std::int32_t UpgradeCost = 0;            // research tokens for every level
    std::vector<std::string> ConnectedNodes; // any of them, fully upgraded, opens this one
    bool AlwaysUnlocked = false;

    std::string NameKey() const { return "TechTree.Node." + LocKey + ".Name"; }
    bool IsFullyUpgraded(std::int32_t level) const { return MaxUpgrades > 0 && level >= MaxUpgrades; }
};

using TechTreeNodeConfigs = Kiln::Dictionary<std::string, std::shared_ptr<const TechTreeNodeConfig>>;

class TechTreeNodeConfigParser {
public:
    static TechTreeNodeConfigs ParseNodeConfigs(const std::string& table);
    // "IncreasePlotIncomeX0.05X3"
    static TechTreeNodeModifier ParseModifier(const std::string& cell);
};

// Gives the container the nodes of the table.
class TechTreeNodeConfigsFactory {
public:
    std::shared_ptr<TechTreeNodeConfigs> Create() const;
};

} // namespace Quorvel::Tillwick
