#include "Tillwick.Game/ads/RewardedAdLauncher.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

struct TestEntitlement : INoAdsEntitlement {
    Kiln::ReadOnlyProperty<bool> IsActive() const override { return active; }
    Kiln::Property<bool> active{true};
};

TEST(RewardedAdLauncherTest, PlayersWhoPaidForNoAdsGetRewardsAtOnce) {
    const Kiln::LogSink log;
    RunningGame game;
    const auto& ads = game.Get<IAdService>();
    TestEntitlement entitlement;
    RewardedAdLauncher launcher(game.Get<IAdService>(), entitlement, game.Get<IConnectivityService>());
    std::vector<AdPlacement> earned;
    const auto listening =
        launcher.RewardEarned().Subscribe([&](AdPlacement placement) { earned.push_back(placement); });

    launcher.RequestReward(AdPlacement::bird); // paid later: the bird's menu reacts to the tap first
    launcher.RequestReward(AdPlacement::sun);
    EXPECT_EQ(earned, std::vector{AdPlacement::sun});
    game.Wait(0.1);
    EXPECT_EQ(earned, (std::vector{AdPlacement::sun, AdPlacement::bird}));
    EXPECT_FALSE(ads.FullScreenAdInFlight().Value());

    entitlement.active.Set(false);
    int refused = 0;
    const auto watch = ads.AdFailed().Subscribe([&](const AdResult&) { ++refused; });
    launcher.RequestReward(AdPlacement::sun);
    EXPECT_TRUE(ads.FullScreenAdInFlight().Value());
    EXPECT_EQ(earned.size(), 2U);
    launcher.RequestReward(AdPlacement::sun); // a second tap
    EXPECT_EQ(refused, 0);
}

} // namespace Quorvel::Tillwick
