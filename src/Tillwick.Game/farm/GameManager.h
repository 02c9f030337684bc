#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/boot/ISystemDialog.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/config/ILocalizationService.h"
#include "Tillwick.Game/engagement/INotificationService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/season/Prestige.h"

namespace Quorvel::Tillwick {

class RewardService;

// Connects the running farm to the application's life: what happens when it starts, leaves and comes back.
// Its operations are for the scene's buttons.
class GameManager : public Kiln::Component, public Kiln::Global {
public:
    static void Describe(Kiln::ClassInfo& info);

    void Init(GameService& game, TimeAway& timeAway, Prestige& prestige, ISaveLoad& saveLoad,
              ILocalizationService& texts, RewardService& rewards, INotificationService& notifications,
              ISyncManager* syncManager, IRewardedAdLauncher& rewardedAds, ISystemDialog& dialog);
    static constexpr auto Injection = &GameManager::Init;

    void OnStart() override;

    void ShowSunAd() { _rewardedAds->RequestReward(AdPlacement::sun); }
    void ShowCloudAd() { _rewardedAds->RequestReward(AdPlacement::cloud); }
    void ShowBirdAd();
    void ShowTractorAd() { _rewardedAds->RequestReward(AdPlacement::tractor); }
    void ShowPaydayAd() { _rewardedAds->RequestReward(AdPlacement::payday); }
    void ShowSiloAd() { _rewardedAds->RequestReward(AdPlacement::silo); }
    void DoPrestige() { _prestige->DoPrestige(); }

private:
    void OnPause();
    void OnResume();
    void ShowDiskFullDialog();

    GameService* _game = nullptr;
    TimeAway* _timeAway = nullptr;
    Prestige* _prestige = nullptr;
    ISaveLoad* _saveLoad = nullptr;
    ILocalizationService* _texts = nullptr;
    RewardService* _rewards = nullptr;
    INotificationService* _notifications = nullptr;
    ISyncManager* _syncManager = nullptr;
    IRewardedAdLauncher* _rewardedAds = nullptr;
    ISystemDialog* _dialog = nullptr;
};

} // namespace Quorvel::Tillwick
