#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The game's test clock begins at noon, UTC.
TEST(GemSubscriptionServiceTest, EachDayHasItsGemsUntilTheLastIsClaimed) {
    RunningGame game;
    const auto& gems = game.Get<PlayerData>().Gems;
    auto& service = game.Get<GemSubscriptionService>();
    const auto claim = [&] {
        const auto before = gems.Value();
        service.Claim();
        return (gems.Value() - before).ToInt();
    };
    EXPECT_FALSE(service.IsAvailable.Value());
    EXPECT_EQ(claim(), 0);

    game.Get<RewardService>().GiveReward({RewardType::dailyGems, 2}, IncomeType::Iap);
    EXPECT_EQ(claim(), 150);
    EXPECT_EQ(claim(), 0);
    EXPECT_EQ(service.SecondsUntilNextClaim.Value() / 3600, 11);
    EXPECT_TRUE(service.IsAvailable.Value());
    game.time.Advance(12 * 3600);
    game.Wait(2);
    EXPECT_EQ(claim(), 150);
    EXPECT_FALSE(service.IsAvailable.Value());
}

} // namespace Quorvel::Tillwick
