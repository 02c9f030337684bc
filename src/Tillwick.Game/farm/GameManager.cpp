/*
 * Connects the farm's services to the life of the app. OnStart subscribes to saving, a full disk,
 * pausing and leaving, then settles what the last session left open: sun coins, time away and a
 * harvest's end that has yet to be shown. OnPause and OnResume mirror each other, one scheduling
 * local notifications and the other cancelling them. The ad methods only request an ad or open a
 * view.
 */
#include "Tillwick.Game/farm/GameManager.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GameManager> listed;

void GameManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GameManager>(info)
        .Operation("ShowSunAd", &GameManager::ShowSunAd)
        .Operation("ShowCloudAd", &GameManager::ShowCloudAd)
        .Operation("ShowBirdAd", &GameManager::ShowBirdAd)
        .Operation("ShowTractorAd", &GameManager::ShowTractorAd)
        .Operation("ShowPaydayAd", &GameManager::ShowPaydayAd)
        .Operation("ShowSiloAd", &GameManager::ShowSiloAd)
        .Operation("DoPrestige", &GameManager::DoPrestige);
}

void GameManager::OnStart() {
    auto& player = _game->Player;
    Add(_saveLoad->Saving().Subscribe([this](bool) {
        // CatchUp runs while the farm still holds its earlier LastSaved; only then does the farm
        // take over the player's time of saving.
        _timeAway->CatchUp();
        _game->CurrentLocation.LastSaved.Set(_game->Player.LastSaved.Value());
    }));
    Add(_saveLoad->DiskFull().Filter(RXExt::IsTrue).Subscribe([this](bool) { ShowDiskFullDialog(); }));
    Add(Kiln::Engine::Current().WhenPaused().Subscribe(
        [this](bool paused) { paused ? OnPause() : OnResume(); }));
    // ReloadMain publishes Leaving before it saves, so coins paid here are part of that save.
    Add(_game->Leaving.Subscribe([this](bool) { _rewards->PaySunCoins(); }));

    _rewards->PaySunCoins(); // the game may have ended before the coins were paid
    _timeAway->OnLoad();
    // The exchange clears the flag before the save below, so the saved data no longer asks for the
    // event and it isn't shown again at the next start.
    if (!std::exchange(player.ShowHarvestEndEvent, false)) return;
    _saveLoad->Save(player, Consts::SaveReasonHarvestEnd);
    _game->HarvestManager->ShowHarvestEndEventAfterLoad();
}

// The phone may end a paused game, so everything earned is paid before the save.
void GameManager::OnPause() {
    Debuggable::debug(*this, "OnApplicationPause: True");
    _rewards->PaySunCoins();
    _saveLoad->Save(_game->Player, Consts::SaveReasonAppPause);
    _notifications->SetLocalNotifications();
}

void GameManager::OnResume() {
    Debuggable::debug(*this, "OnApplicationPause: False");
    _notifications->CancelLocalNotifications();
    _timeAway->OnLoad();
    // The pointer is null without cloud saves, and resuming then skips the sync.
    if (_syncManager) _syncManager->Request(SyncRequest::For(SyncReason::AppFocus));
}

void GameManager::ShowBirdAd() {
    // The same limit as in Bird::BirdAdFinished, which gives nothing at the highest level; testing
    // it here spares the player an ad without a reward.
    if (_game->Player.BirdLevel.Value() < _game->settings.MaxBirdLevel)
        _rewardedAds->RequestReward(AdPlacement::bird);
}

void GameManager::ShowTractorAd() { _game->HarvestManager->ViewToStart(); }

void GameManager::ShowDiskFullDialog() {
    if (_game->IsDiskFullDialogVisible) return;
    // Set before Show, so another message about the full disk doesn't open a second dialog. The
    // button clears it, and so does a failing Show, or no later dialog could appear.
    _game->IsDiskFullDialogVisible = true;
    try {
        // The callback captures the GameService and not this component, so closing the dialog
        // doesn't depend on the component.
        _dialog->Show({_texts->PlainText("DiskFull.Title"), _texts->PlainText("DiskFull.Body"),
                       _texts->PlainText("DiskFull.Button"),
                       [&game = *_game] { game.IsDiskFullDialogVisible = false; }});
    } catch (...) {
        _game->IsDiskFullDialogVisible = false;
        throw;
    }
}

} // namespace Quorvel::Tillwick
