#pragma once

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class Bird;

// Counts the weather, the offers and the tractor's repair down, second by second, and starts them anew when
// the player has watched an ad for it.
class FarmTimers : public Kiln::IInitializable {
public:
    static void Describe(Kiln::ClassInfo& info);

    FarmTimers(GameService& game, IRewardedAdLauncher& rewardedAds, ISunAdCooldown& sunCooldown, Bird& bird);
    void Initialize() override;

    const Kiln::ReadOnlyProperty<bool> OfferOn; // on the main farm only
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
