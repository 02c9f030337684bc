#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/research/TechTreeNodeConfig.h"

namespace Quorvel::Tillwick {

class PlayerData;
class TechTreeNodeProgress;
class TechTreeNodeState;

// Researches: checks a node, pays its tokens and raises its level. The screens of the research tree also tell
// each other here what was chosen, bought and reset.
class TechTreeRunner {
public:
    TechTreeRunner(const TechTreeNodeConfigs& configs, PlayerData& player)
        : Configs(configs), _player(player) {}

    const TechTreeNodeConfigs& Configs;

    // Buys the node's next level. What speaks against it is a warning in the log, and changes nothing.
    void UpgradeNode(const std::string& id);
    // How many tokens are missing for that.
    std::int32_t GetMissingResearchTokensForUpgrade(const std::string& id) const;
    // True while one of these nodes, or more, is fully upgraded. An unknown node is an error.
    Kiln::ReadOnlyProperty<bool> IsAtleastOneNodeActive(const std::vector<std::string>& ids) const;

    // What a node adds, as players read it: "+15%", or "+0.1x" for all beds at once.
    static std::string GetModifierValueText(BigDouble value, TechTreeModifierType type);

    const Kiln::Subject<std::shared_ptr<TechTreeNodeProgress>> OnNodeUpgraded;
    const Kiln::Subject<bool> OnResetTechTree;
    // The node whose popup is open, or null.
    const Kiln::Property<std::shared_ptr<TechTreeNodeState>> UpgradePopupNodeState;

private:
    PlayerData& _player;
};

} // namespace Quorvel::Tillwick
