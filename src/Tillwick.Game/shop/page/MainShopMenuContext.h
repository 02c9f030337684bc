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

// The shop's page. It opens at once, because its sections are created one per frame. Each section has a tab
// that leads to it.
class MainShopMenuContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override;

private:
    // Scrolls to the upgrades if there are new ones, or else to something free, unless another section was
    // requested.
    void BeginVisit() const;
    // Whether something free waits in the sections of this type.
    Kiln::Stream<bool> PresentWaitsIn(const std::string& type) const;
    Kiln::Routine MakeSections();
    void MakeTab(const MainShopSection& section);
    // Shows a tab for each section on the page, and marks that of the section in view.
    void RefreshTabs() const;

    Kiln::Need<MainShopData> _shop{*this};
    Kiln::Need<const NewUpgrades> _newUpgrades{*this};
    Kiln::Need<const IGemSubscriptionService> _dailyGems{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::SceneObject> _sections; // in the same order as their tabs
    Kiln::Ref<Kiln::SceneObject> _tabs;
    ObjectTemplate _tab;
    Kiln::Vector2 _tabWidths; // of a closed tab, and of the open one
    bool _isNewVisit = true;  // the page was left, not only covered by a popup
};

} // namespace Quorvel::Tillwick
