#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The game's test clock begins at noon, UTC.
class GemSubscriptionServiceTest : public testing::Test {
protected:
    int Claim() {
        const auto before = gems.Value();
        service.Claim();
        return (gems.Value() - before).ToInt();
    }
    void Subscribe(int days) {
        game.Get<RewardService>().GiveReward({RewardType::dailyGems, days}, IncomeType::Iap);
    }
    void Leave(double hours) {
        game.phone.engine.SetPaused(true);
        game.time.Advance(hours * 3600);
        game.phone.engine.SetPaused(false);
        game.Wait(2);
    }

    RunningGame game;
    const Kiln::Property<BigDouble>& gems = game.Get<PlayerData>().Gems;
    GemSubscriptionService& service = game.Get<GemSubscriptionService>();
};

TEST_F(GemSubscriptionServiceTest, EachDayHasItsGemsUntilTheLastIsClaimed) {
    EXPECT_FALSE(service.IsAvailable.Value());
    EXPECT_EQ(Claim(), 0);

    Subscribe(2);
    EXPECT_EQ(Claim(), 150);
    EXPECT_EQ(Claim(), 0);
    EXPECT_EQ(service.SecondsUntilNextClaim.Value() / 3600, 11);
    EXPECT_TRUE(service.IsAvailable.Value());
    game.time.Advance(12 * 3600);
    game.Wait(2);
    EXPECT_EQ(Claim(), 150);
    EXPECT_FALSE(service.IsAvailable.Value());
}

TEST_F(GemSubscriptionServiceTest, ADayBeginsAtThePlayersMidnightAndNeverTwice) {
    const struct {
        double hoursLater;
        double zone;
        int gems;
        int hoursLeft;
    } looks[] = {
        {0, -5, 150, 16},   // 07:00 on the 1st in New York
        {13, -5, 0, 3},     // 20:00
        {4.1, -5, 150, 23}, // 00:06 on the 2nd
        {1, 9, 0, 8},       // 15:06 in Tokyo
        {9, 9, 150, 23},    // 00:06 on the 3rd
        {1, -8, 0, 39},     // 08:06 on the 2nd in Los Angeles
        {39, -8, 0, 0},     // 23:06 on the 3rd
        {1, -8, 150, 23},   // 00:06 on the 4th
        {1, 1000, 0, 0},    // 23:06 in the easternmost zone
        {1, 1000, 150, 23}, // 00:06 on the 5th
        {1, -1000, 0, 48},  // 23:06 on the 3rd in the westernmost zone
    };
    game.time.SetZone(-5);
    Subscribe(30);
    for (const auto& [hoursLater, zone, gemsOfTheDay, hoursLeft] : looks) {
        game.time.SetZone(zone);
        Leave(hoursLater);
        const auto now = game.phone.engine.clock.LocalNow().ToString();
        EXPECT_EQ(Claim(), gemsOfTheDay) << now;
        EXPECT_EQ(Claim(), 0) << now;
        EXPECT_EQ(service.SecondsUntilNextClaim.Value() / 3600, hoursLeft) << now;
    }
}

} // namespace Quorvel::Tillwick
