#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// The view of a research node, in the tree and in its popup.
class TechTreeNode : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::shared_ptr<TechTreeNodeState>& state) { _state = state; }
    static constexpr auto Injection = &TechTreeNode::Init;

    Kiln::Stream<bool> IsLocked() const { return _state->IsLocked; }
    Kiln::Stream<bool> IsAvailable() const { return _state->IsAvailable; }
    Kiln::Stream<bool> IsComplete() const { return _state->IsComplete; }
    Kiln::Stream<bool> CanBeUpgraded() const { return _state->CanBeUpgraded; }
    Kiln::Stream<std::int32_t> CurrentLevel() const { return _state->Level; }
    Kiln::Stream<std::int32_t> MaxUpgrades() const { return Kiln::Just(_state->Config().MaxUpgrades); }
    Kiln::Stream<std::string> Name() const;
    Kiln::Stream<std::string> Levels() const;                                                     // "2/5"
    Kiln::Stream<std::int32_t> Price() const { return Kiln::Just(_state->Config().UpgradeCost); } // in tokens
    Kiln::Stream<std::string> ModifierValue() const;
    Kiln::Stream<std::string> ModifierDescription() const;
    Kiln::Stream<std::string> ModifierDescriptionInactive() const;
    // Template paths of the icons. Send nothing if there is none. Locked nodes may have a different icon.
    Kiln::Stream<std::string> IconPrefab() const;
    Kiln::Stream<std::string> LockedIconPrefab() const;

    // Opens the popup of the node.
    void Upgrade();

private:
    std::string IconPath() const;

    std::shared_ptr<TechTreeNodeState> _state;
    Kiln::Need<TechTreeRunner> _runner{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
