/*
 * Decides when the question about messages is due, has the PopupHost open it, and takes the
 * player's agreement from the slider. Initialize connects the streams: an ad for rain leads to its
 * thanks, and leaving the question's menu marks it as answered. IsDue joins the good moment with
 * the two saved answers, so either answer ends the question. A slider moved to its end goes to
 * NotificationService, which stores the agreement.
 */
#include "Tillwick.Game/engagement/messages/EnableNotificationsManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/engagement/messages/NotificationService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/Prestige.h"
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
    auto& player = _game.Player;
    // Leaving the menu counts as an answer even if the player didn't agree, so the question
    // doesn't become due again.
    _game.Farm->Add(_game.UI->MenuExits
                        .Filter([](const MenuExit& exit) { return exit.menu == "AskForNotificationsPopup"; })
                        .Subscribe([&player](const MenuExit&) { player.HasAnsweredMessages.Set(true); }));
    // The thanks and the answer above work on any farm, but the question is only registered on the
    // main one. Elsewhere IsDue stays false.
    if (!_game.IsMainLocation()) return;
    IsDue.Follow(Kiln::CombineLatest(IsGoodMoment(), player.NotificationDecision, player.HasAnsweredMessages,
                                     [](bool isGoodMoment, bool hasAgreed, bool hasAnswered) {
                                         return isGoodMoment && !hasAgreed && !hasAnswered;
                                     }));
    _game.Farm->Add(_popups.Ask({.Name = "AskForNotifications",
                                 .Urgency = PopupUrgency::Question,
                                 .QuietSeconds = 2.5,
                                 .IsDue = IsDue,
                                 .Open = [this] { ShowEnableNotificationsPopUp(); }}));
}

// In the first season, the tractor is still away when there are enough beds for a harvest: players who leave
// then may want to know when it comes. Later, every fifth season asks at the fourth bed.
Kiln::Stream<bool> EnableNotificationsManager::IsGoodMoment() const {
    // The number of harvests is read once, when the stream is made, and picks which condition is
    // followed from then on.
    if (_game.Player.HarvestsDone.Value() == 0) return _prestige.HasEnoughPlots;
    if (!HarvestNumberGoodForAskingForNotifications()) return Kiln::Just(false);
    // The count must be exactly four: the moment passes with the fifth bed.
    return _game.Plots.UnlockedPlots.CountChanges().Map([](std::size_t beds) { return beds == 4; });
}

// Returns true in every fifth season.
bool EnableNotificationsManager::HarvestNumberGoodForAskingForNotifications() const {
    // True after 1, 6 or 11 harvests. Zero harvests are handled before this is called.
    return _game.Player.HarvestsDone.Value() % 5 == 1;
}

void EnableNotificationsManager::ShowEnableNotificationsPopUp() {
    // Set before the menu opens, so that whatever reacts to the menu finds the current session
    // here.
    SessionOfQuestion.Set(_game.Player.SessionNumber.Value());
    _game.UI->OpenMenu(Menu::AskForNotificationsPopup);
}

void EnableNotificationsManager::RainAdWatched() {
    // Kept in a field because the subscription has to outlast this call; another ad replaces it.
    _rainThanks = _popups.OpenExpected({.Name = "RainAdWatched", .Menu = Menu::rainAdWatchedPopup});
}

void EnableNotificationsManager::SliderMoved(float value) {
    // Only the very end of the slider counts: 0.99 does nothing.
    if (value != 1) return;
    _notifications.RequestPermissionForNotifications();
    _game.UI->closeMenus("RequestForPermission");
}

} // namespace Quorvel::Tillwick
