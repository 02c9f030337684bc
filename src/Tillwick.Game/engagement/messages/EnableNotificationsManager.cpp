#include "Tillwick.Game/engagement/messages/EnableNotificationsManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/engagement/messages/NotificationService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EnableNotificationsManager> listed;

void EnableNotificationsManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EnableNotificationsManager>(info).Operation("SliderMoved",
                                                            &EnableNotificationsManager::SliderMoved);
}

void EnableNotificationsManager::Initialize() {
    _game.Farm->Add(_ads.RewardEarned()
                        .Filter([](AdPlacement placement) { return placement == AdPlacement::cloud; })
                        .Subscribe([this](AdPlacement) { RainAdWatched(); }));
    if (!_game.IsMainLocation() || !HarvestNumberGoodForAskingForNotifications()) return;
    const auto isDue =
        Kiln::CombineLatest(_game.Plots.UnlockedPlots.CountChanges(), _game.Player.NotificationDecision,
                            [](std::size_t beds, bool hasAgreed) { return beds == 4 && !hasAgreed; });
    _game.Farm->Add(_popups.Ask({.Name = "AskForNotifications",
                                 .Urgency = PopupUrgency::Question,
                                 .QuietSeconds = 2.5,
                                 .IsDue = isDue,
                                 .Open = [this] { ShowEnableNotificationsPopUp(); }}));
}

// Once in five seasons.
bool EnableNotificationsManager::HarvestNumberGoodForAskingForNotifications() const {
    return _game.Player.HarvestsDone.Value() % 5 == 1;
}

void EnableNotificationsManager::ShowEnableNotificationsPopUp() {
    _hasAsked = true;
    _game.UI->OpenMenu(Menu::AskForNotificationsPopup);
}

void EnableNotificationsManager::RainAdWatched() {
    _rainThanks = _popups.Answer({.Name = "RainAdWatched", .Menu = Menu::rainAdWatchedPopup});
}

void EnableNotificationsManager::SliderMoved(float value) {
    if (value != 1) return;
    _notifications.RequestPermissionForNotifications();
    _game.UI->closeMenus("RequestForPermission");
}

} // namespace Quorvel::Tillwick
