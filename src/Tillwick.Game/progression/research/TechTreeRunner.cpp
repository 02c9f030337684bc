/*
 * Holds the rules for buying research. UpgradeNode checks that the node exists, has a level left
 * and can be paid for, and only then takes the tokens, raises the level and announces it. The
 * upgrade popup uses the same count of missing tokens before it starts a purchase, and node states
 * ask here whether a connected node is full.
 */
#include "Tillwick.Game/progression/research/TechTreeRunner.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

// Rounds off the tiny errors in sums of steps such as 0.05.
static std::string NumberText(BigDouble value) {
    // Keeps six decimals: three steps of 0.05 can add up to 0.15000000000000002, which becomes
    // 0.15.
    constexpr double precision = 1e6;
    return PlayerNumbers::Localized(
        BigDouble(std::round(value.ToDouble() * precision) / precision).ToString());
}

void TechTreeRunner::UpgradeNode(const std::string& id) {
    const auto refuse = [](const std::string& reason) {
        Debug::LogWarning("Aborting tech tree node upgrading! " + reason);
    };
    const auto* config = Configs.Find(id);
    if (!config) return refuse("Node config with id: " + id + " doesnt exists!");
    const auto* found = _player.TechTreeNodeProgress.Find(id);
    if (!found) return refuse("Node progress with id: " + id + " doesnt exists!");
    const auto node = *found;
    if ((*config)->IsFullyUpgraded(node->Level.Value()))
        return refuse("Node with id: " + id + " is fully upgraded!");
    if (GetMissingResearchTokensForUpgrade(id) > 0) return refuse("Not enough research tokens!");

    _player.ResearchTokens.Set(Funds::Pieces(_player.ResearchTokens.Value() - (*config)->UpgradeCost));
    node->Level.Set(node->Level.Value() + 1);
    // Published last, so subscribers already see the new level and the reduced balance.
    OnNodeUpgraded.Publish(node);
}

std::int32_t TechTreeRunner::GetMissingResearchTokensForUpgrade(const std::string& id) const {
    const auto* config = Configs.Find(id);
    // With a cost of 5 and 3 tokens, 2 are missing; with 8 tokens the result is 0, not -3. An
    // unknown ID also gives 0, so 0 doesn't prove that the node exists.
    return config ? std::max(0, (*config)->UpgradeCost - _player.ResearchTokens.Value().ToInt()) : 0;
}

Kiln::ReadOnlyProperty<bool>
TechTreeRunner::IsAtleastOneNodeActive(const std::vector<std::string>& ids) const {
    std::vector<Kiln::Stream<bool>> active;
    for (const auto& id : ids) {
        const auto* progress = _player.TechTreeNodeProgress.Find(id);
        if (!progress) throw Kiln::KeyError("There is no research node \"" + id + "\".");
        // Active means fully upgraded, not just started. A node without a limit never counts,
        // because IsFullyUpgraded is false when MaxUpgrades is 0.
        active.push_back((*progress)->Level.Map(
            [config = (*progress)->Config](std::int32_t level) { return config->IsFullyUpgraded(level); }));
    }
    return RXExt::CombineLatestAnyTrue(active).ToProperty(false);
}

std::string TechTreeRunner::GetModifierValueText(BigDouble value, TechTreeModifierType type) {
    switch (type) {
    case TechTreeModifierType::GlobalProfitMultiplier:
        return "+" + NumberText(value) + "x";
    case TechTreeModifierType::CoinUpgradePriceMultiplier:
    case TechTreeModifierType::SeedUpgradePriceMultiplier:
    case TechTreeModifierType::ChikadeeDurationMultiplier: // these values are negative
        // The minus sign comes from the number itself, so no plus is put in front: -0.05 is shown
        // as -5 percent.
        return PlayerNumbers::Percent(NumberText(value * 100));
    default:
        return "+" + PlayerNumbers::Percent(NumberText(value * 100));
    }
}

} // namespace Quorvel::Tillwick
