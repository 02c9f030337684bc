#include "Tillwick.Game/offers/chain/window/ChainWindowAutoOpen.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProcessState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

void ChainWindowAutoOpen::Initialize() {
    _changes = _manager.Changed().Subscribe([this](bool) { Follow(); });
}

void ChainWindowAutoOpen::Dispose() {
    _changes.End();
    _autoOpen.End();
    _reopen.End();
}

// Makes the requests to open the popup. Ends them once it has opened, even if the player has opened it.
void ChainWindowAutoOpen::Follow() {
    const auto& chain = _manager.CurrentInstance();
    if (!ChainOfferProgress::IsLive(chain) || chain->AutoOpenSessionToken == _process.LaunchToken)
        _autoOpen = {};
    else if (_autoOpen.Ended())
        _autoOpen = ArmAutoOpen();
    if (!ChainOfferProgress::IsLive(chain) || !chain->ReopenPending)
        _reopen = {};
    else if (_reopen.Ended())
        _reopen = ArmReopen();
}

void ChainWindowAutoOpen::Present() {
    if (_manager.CanBuildPopup(MenuId::ChainOfferPopup)) return _uiState.MenuOpen.Set(Menu::ChainOfferPopup);
    _manager.MarkOpened();
}

// Needs no icon on the HUD: a gem offer may have the place there, but the chain's popup still comes first.
// While new campaigns without this chain wait for the next farm, the popup waits as well.
Kiln::Subscription ChainWindowAutoOpen::ArmAutoOpen() {
    return _popups.AskForOffer(
        {.Name = "ChainOfferPopup",
         .Rank = OfferRank::Chain,
         .QuietSeconds = _settings.ForceOpenOfferMenuDelaySeconds,
         .IsDue = RXExt::And(_manager.IsShowable(), _campaigns.WillStay(*_manager.CurrentInstance())),
         .Open = [this] { Present(); }},
        PopupHost::HasNoIcon);
}

Kiln::Subscription ChainWindowAutoOpen::ArmReopen() {
    return _popups.AskToReopen(
        {.Name = "ChainOfferPopup",
         .IsDue = RXExt::And(_manager.IsShowable(), _player.CloudSyncConflict.Map(std::logical_not())),
         .Open = [this] { Present(); }});
}

} // namespace Quorvel::Tillwick
