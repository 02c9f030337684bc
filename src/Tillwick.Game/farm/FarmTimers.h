#pragma once

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

// Counts the weather and the offers of the farm down, second by second, and starts them anew when the player
// has watched an ad for it.
class FarmTimers : public Kiln::IInitializable {
public:
    FarmTimers(GameService& game, IRewardedAdLauncher& rewardedAds, ISunAdCooldown& sunCooldown,
               UIState& uiState)
        : _game(game), _rewardedAds(rewardedAds), _sunCooldown(sunCooldown), _uiState(uiState) {}

    void Initialize() override;

    // Takes the seconds off a timer that runs. One that doesn't may hold a mark below zero, which stays.
    static void CountDown(const Kiln::Property<float>& timer, float seconds);

    // One more ad was watched for the bird: it brings more, and later.
    void BirdAdFinished();

private:
    void Tick();
    void OnReward(AdPlacement placement);
    void WatchEarlyOffer();
    void CountTap();

    GameService& _game;
    IRewardedAdLauncher& _rewardedAds;
    ISunAdCooldown& _sunCooldown;
    UIState& _uiState;
};

} // namespace Quorvel::Tillwick
