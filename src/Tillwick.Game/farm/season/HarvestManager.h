#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/tasks/Routine.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/ads/IInterstitialCoordinator.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "UIReference/UIReferenceModel.h"

namespace Quorvel::Tillwick {

class GameService;
class HarvestCart;
class HarvestForecast;
class HarvestPostEventUIAnim;
class Prestige;
class ReloadBlockers;
class RewardService;
class TimeSkipService;
class TractorAnimator;
class UIState;

// Why no ad could repair the tractor.
enum class HarvestAdFailedResult { NoInternet, NoInventory };

// The harvest of the whole farm, which ends a season. The finger sweeps every bed empty, the tractor takes
// the crop away, and brings the seeds in the next season. Scene files bind to the members to show all this.
class HarvestManager : public Kiln::Component, public IHarvestManager, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init();
    static constexpr auto Injection = &HarvestManager::Init;
    void OnStart() override;

    // Before the harvest
    Kiln::Derived<bool> Available; // harvests and enough beds are unlocked
    Kiln::Derived<bool> Locked;    // harvests are unlocked, but too few beds
    Kiln::Derived<bool> FixingHarvesting;
    Kiln::Stream<std::string> WatchToFixTimerText() const;
    Kiln::Property<bool> IsNews{false}; // a harvest has become worth it since its menu was last opened
    void OpenMenu();
    void ViewToStart() override;
    const Kiln::Subject<HarvestAdFailedResult> HarvestAdFailed;

    // During the harvest
    void StartHarvestEvent() override;
    Kiln::ReadOnlyProperty<bool> HarvestEventOnGoing() const override { return _onGoing; }
    Kiln::ReadOnlyProperty<PrestigeOrder> PrestigeTriggered() const override { return _step; }
    Kiln::Property<bool> FullCart{false}; // with crops, and later with seeds
    Kiln::Property<bool> Harvesting{false};
    Kiln::Property<float> Progress{0};
    void SlerpToTractor(const PlotManager& plot) override;

    // After the harvest
    void ClaimHarvestProfits();
    void ShowHarvestEndEventAfterLoad() override;
    Kiln::Property<bool> ShowsResults{false};
    Kiln::ReadOnlyProperty<BigDouble> SeedsOnTractor() const override { return _seedsOnTractor; }
    // Ends the harvest: shows the results while the seeds fly to their counter, then brings the farm's
    // buttons back. The results stay for three more seconds.
    void PourSeeds() { Play(Pour()); }
    Kiln::Stream<bool> SlerpTrigger() const override { return _slerpTrigger; }
    void SlerpSeed(Kiln::Vector3 from) override;
    Kiln::Stream<bool> HarvestResultsFinished() const override { return _resultsFinished; }

private:
    void FollowForecast(); // for IsNews
    void StartFixingHarvest();
    void RequestRepair();
    void SellCrops();
    Kiln::Routine ShowEndPopup();
    Kiln::Routine EndHarvestEvent();
    void RequestHarvestAd();
    Kiln::Routine BringSeeds();
    // On an event's farm, another cart brings the seeds.
    Kiln::Routine EventHarvest();
    Kiln::Routine Pour();
    Kiln::Routine HarvestEndWait();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<Prestige> _prestige{*this};
    Kiln::Need<const HarvestForecast> _forecast{*this};
    Kiln::Need<RewardService> _rewards{*this};
    Kiln::Need<TimeSkipService> _timeSkip{*this};
    Kiln::Need<IRewardedAdLauncher> _rewardedAds{*this};
    Kiln::Need<const IConnectivityService> _connectivity{*this};
    Kiln::Need<IInterstitialCoordinator> _interstitials{*this};
    Kiln::Need<ReloadBlockers> _reloadBlockers{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Property<bool> _onGoing{false};
    Kiln::Property<PrestigeOrder> _step = Kiln::Property<PrestigeOrder>::Unset();
    Kiln::Property<bool> _adDone{true};
    Kiln::Subscription _repair;      // waits until the ad has been watched
    Kiln::Subscription _reloadLease; // prevents reloads after the claim: they would lose the harvest
    Kiln::Property<BigDouble> _seedsOnTractor;
    const Kiln::Subject<bool> _slerpTrigger;
    const Kiln::Subject<bool> _resultsFinished;
    int _swipes = 0;
    int _bedsLeft = 0;

    // Parts of the scene.
    Kiln::Ref<TractorAnimator> _tractor;
    Kiln::Ref<HarvestCart> _cart;
    Kiln::Ref<Kiln::SceneObject> _doneMenu;
    Kiln::Ref<HarvestPostEventUIAnim> _results;
    Kiln::Ref<SlerpManager> _eventSlerps; // for the seeds
};

} // namespace Quorvel::Tillwick
