#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// What a research node improves.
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
    std::int32_t MaxUpgrades = 0;            // 0 means no limit
    std::int32_t UpgradeCost = 0;            // research tokens for every level
    std::vector<std::string> ConnectedNodes; // if one of them is fully upgraded, this node opens
    bool AlwaysUnlocked = false;

    std::string NameKey() const { return "TechTree.Node." + LocKey + ".Name"; }
    bool IsFullyUpgraded(std::int32_t level) const { return MaxUpgrades > 0 && level >= MaxUpgrades; }
};

using TechTreeNodeConfigs = Kiln::Dictionary<std::string, std::shared_ptr<const TechTreeNodeConfig>>;

class TechTreeNodeConfigParser {
public:
    static TechTreeNodeConfigs ParseNodeConfigs(const std::string& table);
    // Reads a cell such as "IncreasePlotIncomeX0.05X3".
    static TechTreeNodeModifier ParseModifier(const std::string& cell);
};

// Creates the nodes for the container, from their table.
class TechTreeNodeConfigsFactory {
public:
    std::shared_ptr<TechTreeNodeConfigs> Create() const;
};

} // namespace Quorvel::Tillwick
