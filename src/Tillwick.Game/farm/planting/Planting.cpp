/*
 * Switches the farm between its plots and the panels for buying stacks, which are made from the
 * list of unlocked plots. The toggle holds the state: ToggleUpgradeMenu reads it and brings the
 * menu, the plots and the shared MenuOpen into line. In the other direction, a change of MenuOpen
 * to another value turns the toggle off.
 */
#include "Tillwick.Game/farm/planting/Planting.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/planting/UpgradeManager.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<Planting> listed;

void Planting::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Planting>(info)
        .Field("PlantToggle", &Planting::_plantToggle)
        .Field("UpgradeMenu", &Planting::_upgradeMenu)
        .Field("UpgradePanelTransform", &Planting::_upgradePanelTransform)
        .Field("UpgradePanelItem", &Planting::_upgradePanelItem)
        .Operation("ToggleUpgradeMenu", &Planting::ToggleUpgradeMenu);
}

void Planting::OnStart() {
    Add(RXExt::OnCurrentAndAdded(_game->Plots.UnlockedPlots)
            .Subscribe([this](const Kiln::Ref<PlotManager>& plot) { MakeUpgradePanelObject(*plot); }));
    Add(RXExt::SubscribeToActive(_game->Player.Features->Planting, _plantToggle->Object()));
    // The filter leaves out planting's own menu value; without it, beginning to plant would switch
    // the toggle off again at once.
    Add(_uiState->MenuOpen.Filter([](const auto& menu) { return menu != Menu::LegacyHUDManagerPopup; })
            .Subscribe([this](const auto&) { _plantToggle->SetIsOn(false); }));
}

void Planting::MakeUpgradePanelObject(PlotManager& plot) {
    auto& panel = _instantiator->Instantiate(_upgradePanelItem, *_upgradePanelTransform);
    panel.SetName("upgradeItem_" + plot.Data->Name);
    panel.transform.SetAnchoredPosition(plot.Object().transform.LocalPosition().XY());
    panel.GetInChildren<UpgradeManager>()->SetupPanel(plot);
    // The key is the position, not the crop, so a later panel for the same position takes over the
    // entry that PanelAt returns.
    _upgradeMenuItems[plot.Data->FarmPosition] = panel;
}

void Planting::ToggleUpgradeMenu() {
    const bool isOn = _plantToggle->IsOn();
    _upgradeMenu->SetActive(isOn);
    TogglePlots(isOn);
    _game->UI->ToggleMenuOn.Set(isOn);
    // Last, because a subscriber may end the planting.
    auto& open = _uiState->MenuOpen;
    // If another menu ended the planting, MenuOpen already holds that menu, and writing None would
    // wipe it out.
    if (isOn)
        open.Set(Menu::LegacyHUDManagerPopup);
    else if (open.Value() == Menu::LegacyHUDManagerPopup) // another menu may have ended the planting
        open.Set(Menu::None);
}

void Planting::TogglePlots(bool toggled) const {
    // The plots are deactivated rather than removed, so they can come back when planting ends.
    for (const auto& plot : _game->Plots.UnlockedPlots)
        plot->Object().SetActive(!toggled);
}

} // namespace Quorvel::Tillwick
