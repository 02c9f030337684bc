/*
 * Swaps the unlocked plots for panels while a toggle is on. OnStart makes a panel for each plot
 * already unlocked and for each that follows, and switches the toggle off when MenuOpen leaves
 * this menu's own value. FollowButton runs after the toggle has switched, and brings the menu, the
 * plots and MenuOpen into line with it.
 */
#include "Tillwick.Game/farm/plots/Planting.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/plots/UpgradeManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<Planting> listed;

void Planting::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Planting>(info)
        .Field("Button", &Planting::_button)
        .Field("Menu", &Planting::_menu)
        .Field("Place", &Planting::_place)
        .Field("Panel", &Planting::_panel)
        .Operation("FollowButton", &Planting::FollowButton);
}

void Planting::OnStart() {
    Add(RXExt::OnCurrentAndAdded(_game->Plots.UnlockedPlots)
            .Subscribe([this](const Kiln::Ref<PlotManager>& plot) { MakePanel(*plot); }));
    Add(RXExt::SubscribeToActive(_game->Player.Features->Planting, _button->Object()));
    // Menu::None passes the filter too, so closing the menu from elsewhere also switches the
    // toggle off.
    Add(_uiState->MenuOpen.Filter([](const auto& menu) { return menu != Menu::LegacyHUDManagerPopup; })
            .Subscribe([this](const auto&) { _button->SetIsOn(false); }));
}

void Planting::MakePanel(PlotManager& plot) {
    auto& panel = _instantiator->Instantiate(_panel, *_place);
    panel.SetName("upgradeItem_" + plot.Data->Name);
    // Copies the plot's local position, so the panel covers its plot only if both parents share
    // the same coordinates.
    panel.transform.SetAnchoredPosition(plot.Object().transform.LocalPosition().XY());
    panel.GetInChildren<UpgradeManager>()->SetupPanel(plot);
    // A later plot on the same position takes over the entry, so PanelAt returns the newest panel.
    _panels[plot.Data->FarmPosition] = panel;
}

void Planting::FollowButton() {
    const bool isOn = _button->IsOn();
    _menu->SetActive(isOn);
    ShowPlots(!isOn);
    _game->UI->ToggleMenuOn.Set(isOn);
    // Last: whoever hears of it may end the planting.
    const auto& open = _uiState->MenuOpen;
    if (isOn)
        open.Set(Menu::LegacyHUDManagerPopup);
    else if (open.Value() == Menu::LegacyHUDManagerPopup) // another menu may have ended it
        open.Set(Menu::None);
}

void Planting::ShowPlots(bool shown) const {
    for (const auto& plot : _game->Plots.UnlockedPlots)
        plot->Object().SetActive(shown);
}

} // namespace Quorvel::Tillwick
