#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/research/TechTreeNodeConfig.h"

namespace Quorvel::Tillwick {

class PlayerData;
class TechTreeNodeProgress;
class TechTreeNodeState;

// Buys levels of research nodes. The screens of the research tree also share here which node is chosen, and
// when a level was bought or the tree was reset.
class TechTreeRunner {
public:
    TechTreeRunner(const TechTreeNodeConfigs& configs, PlayerData& player)
        : Configs(configs), _player(player) {}

    const TechTreeNodeConfigs& Configs;

    // Buys the node's next level. If that isn't possible, only logs a warning.
    void UpgradeNode(const std::string& id);
    // How many tokens are missing for the next level.
    std::int32_t GetMissingResearchTokensForUpgrade(const std::string& id) const;
    // Whether at least one of these nodes is fully upgraded. Raises an error if one doesn't exist.
    Kiln::ReadOnlyProperty<bool> IsAtleastOneNodeActive(const std::vector<std::string>& ids) const;

    // A node's value as players read it: "+15%", or "+0.1x" for the profit of all beds.
    static std::string GetModifierValueText(BigDouble value, TechTreeModifierType type);

    const Kiln::Subject<std::shared_ptr<TechTreeNodeProgress>> OnNodeUpgraded;
    const Kiln::Subject<bool> OnResetTechTree;
    // The node whose popup is open, or null.
    Kiln::Property<std::shared_ptr<TechTreeNodeState>> UpgradePopupNodeState;

private:
    PlayerData& _player;
};

} // namespace Quorvel::Tillwick
