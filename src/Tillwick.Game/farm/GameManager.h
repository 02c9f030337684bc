/*
 * Offers the scene's buttons a set of operations and forwards them to the farm's services, while
 * private handlers react to the app's pauses and to a full disk. An ad operation only sends a
 * request: the rewards for sun, cloud, bird and pay day arrive later through FarmTimers.
 */
#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/engagement/messages/INotificationService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/ISystemDialog.h"

namespace Quorvel::Tillwick {

class RewardService;

// Does what the farm needs when the game starts, pauses and resumes: pays coins, saves, and counts the time
// away. Its operations are for the scene's buttons.
class GameManager : public Kiln::Component, public Kiln::Global {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Takes a pointer, unlike the Need members, because the sync manager may be absent; Injection
    // below names this method.
    void Init(ISyncManager* syncManager) { _syncManager = syncManager; }
    static constexpr auto Injection = &GameManager::Init;
    void OnStart() override;

    void ShowSunAd() { _rewardedAds->RequestReward(AdPlacement::sun); }
    void ShowCloudAd() { _rewardedAds->RequestReward(AdPlacement::cloud); }
    void ShowBirdAd();
    // Requests no ad itself, but opens the harvest manager's view.
    void ShowTractorAd();
    void ShowPaydayAd() { _rewardedAds->RequestReward(AdPlacement::payday); }
    void ShowSiloAd() { _rewardedAds->RequestReward(AdPlacement::silo); }
    void DoPrestige() { _prestige->DoPrestige(); }

private:
    // Called from the subscription to WhenPaused that OnStart makes, so neither this nor OnResume
    // runs before OnStart.
    void OnPause();
    void OnResume();
    void ShowDiskFullDialog();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<TimeAway> _timeAway{*this};
    Kiln::Need<Prestige> _prestige{*this};
    Kiln::Need<ISaveLoad> _saveLoad{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<INotificationService> _notifications{*this};
    Kiln::Need<IRewardedAdLauncher> _rewardedAds{*this};
    Kiln::Need<ISystemDialog> _dialog{*this};
    ISyncManager* _syncManager = nullptr; // null without cloud saves
};

} // namespace Quorvel::Tillwick
