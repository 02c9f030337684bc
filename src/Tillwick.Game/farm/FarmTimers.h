#pragma once

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class Bird;

// Counts down the timers of the weather, offers, pay day and the tractor's repair every second. Ads for rain,
// sun, the bird and pay day take effect here.
class FarmTimers : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);

    FarmTimers(GameService& game, IRewardedAdLauncher& rewardedAds, ISunAdCooldown& sunCooldown, Bird& bird);
    void Initialize() override;

    const Kiln::ReadOnlyProperty<bool> OfferOn; // always false on an event's farm
    const Kiln::ReadOnlyProperty<bool> PayDayTimerOn;

private:
    void Tick();
    void OnReward(AdPlacement placement);
    void playerTapped();

    GameService& _game;
    IRewardedAdLauncher& _rewardedAds;
    ISunAdCooldown& _sunCooldown;
    Bird& _bird;
};

} // namespace Quorvel::Tillwick
