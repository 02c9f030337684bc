#pragma once

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "UIReference/UIReferenceModel.h"

#include <map>

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;
class UIState;

// Planting: panels replace the plots, and the player buys stacks on them. A button begins and ends it. It
// counts as a menu, so any other menu that opens ends it too.
class Planting : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void ToggleUpgradeMenu(); // begins or ends planting, by the button's state
    // Ends the planting.
    void ForceHideUpgradeMenu() { _plantToggle->SetIsOn(false); }
    // The panel of an unlocked plot.
    Kiln::SceneObject& PanelAt(int farmPosition) const { return *_upgradeMenuItems.at(farmPosition); }

private:
    void MakeUpgradePanelObject(PlotManager& plot);
    void TogglePlots(bool toggled) const;

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    std::map<int, Kiln::Ref<Kiln::SceneObject>> _upgradeMenuItems; // by farm position

    // Parts of the scene.
    Kiln::Ref<Kiln::Toggle> _plantToggle;
    Kiln::Ref<Kiln::SceneObject> _upgradeMenu;
    Kiln::Ref<Kiln::SceneObject> _upgradePanelTransform; // parent of the panels
    ObjectTemplate _upgradePanelItem;
};

} // namespace Quorvel::Tillwick
