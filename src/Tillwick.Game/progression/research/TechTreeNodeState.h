#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/research/TechTreeRunner.h"

namespace Quorvel::Tillwick {

class ILocalizationService;

// A research node as the screens show it.
class TechTreeNodeState {
public:
    void Init(PlayerData& player, Tillwick::TechTreeNodeProgress& progress, TechTreeRunner& runner);
    static constexpr auto Injection = &TechTreeNodeState::Init;

    const TechTreeNodeConfig& Config() const { return *_config; }
    // The part of the text keys that names the effect. All nodes that raise a plot's income share one.
    std::string EffectLocKey() const;
    // Describes the effect. The kind is "Effect", or "EffectInactive" if no value stands before the text.
    std::string EffectText(const ILocalizationService& texts, const std::string& kind) const;

    std::string ID;
    Kiln::ReadOnlyProperty<std::int32_t> Level;
    Kiln::Derived<BigDouble> ModifierValue;
    Kiln::Derived<BigDouble> NextModifierValue;
    Kiln::Derived<bool> IsLocked;
    Kiln::Derived<bool> IsAvailable;
    Kiln::Derived<bool> IsComplete;
    Kiln::Derived<bool> CanBeUpgraded;

private:
    std::shared_ptr<const TechTreeNodeConfig> _config;
};

using TechTreeNodeStates = Kiln::Dictionary<std::string, std::shared_ptr<TechTreeNodeState>>;

// Creates the states of all research nodes in the player's data.
class TechTreeNodeStatesFactory {
public:
    TechTreeNodeStatesFactory(Kiln::Container& container, PlayerData& player)
        : _container(container), _player(player) {}
    std::shared_ptr<TechTreeNodeStates> Create() const;

private:
    Kiln::Container& _container;
    PlayerData& _player;
};

} // namespace Quorvel::Tillwick
