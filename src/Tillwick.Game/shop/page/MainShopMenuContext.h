#pragma once

#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class GameService;
class IGemSubscriptionService;
class ILocalizationService;
class MainShopData;
class MainShopSection;
class NewUpgrades;
class UIState;

// The shop's page. Its sections come one after the other in the first frames, so that it opens at once; each
// gets a tab that leads to it.
class MainShopMenuContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override;

private:
    // At the upgrades, if there are new ones, or else where a present waits; unless somebody asks for another
    // section.
    void BeginVisit() const;
    // Something free waits in the sections of that type.
    Kiln::Stream<bool> PresentWaitsIn(const std::string& type) const;
    Kiln::Routine MakeSections();
    void MakeTab(const MainShopSection& section);
    // Each section on the page has a tab. That of the one the player looks at is marked.
    void RefreshTabs() const;

    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Need<const NewUpgrades> _newUpgrades{*this};
    Kiln::Need<const IGemSubscriptionService> _dailyGems{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::SceneObject> _sections; // each has its tab at the same place
    Kiln::Ref<Kiln::SceneObject> _tabs;
    ObjectTemplate _tab;
    Kiln::Vector2 _tabWidths; // closed and open
    bool _isNewVisit = true;  // a popup over the shop doesn't end the last one
};

} // namespace Quorvel::Tillwick
