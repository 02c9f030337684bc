#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

class SessionStartServiceTest : public FarmTest {
protected:
    SessionStartServiceTest() {
        Player().PlayerGoalStep.Set(11);
        farm.Open(1).AddFarmer();
        Save();
    }

    // What greets a player who was away for that long; sessions are counted elsewhere.
    std::string GreetedAfter(double seconds) {
        Save();
        farm.engine.SetPaused(true);
        farm.time.Advance(seconds);
        farm.engine.SetPaused(false);
        if (seconds >= 600) Player().SessionNumber.Set(Player().SessionNumber.Value() + 1);
        farm.Frame(4);
        return Greeted();
    }
    std::string Greeted() const {
        const auto& greetings = farm.Get<SessionStartService>();
        return std::string(greetings.ShowWelcomeBack.Value() ? "welcome " : "") +
               (greetings.ShowPayday.Value() ? "payday " : "") +
               (greetings.CanGiveGachaGift.Value() ? "gift" : "");
    }
};

TEST_F(SessionStartServiceTest, GreetsForWhatHasGrownMeanwhile) {
    EXPECT_EQ(GreetedAfter(601), "welcome gift");
    Player().PayDayTimer.Set(900);
    EXPECT_EQ(GreetedAfter(800), "welcome gift");
    EXPECT_EQ(GreetedAfter(800), "payday gift"); // it has become due
    Player().PayDayTimer.Set(-1);
    farm.harvestGoesOn.Set(true);
    EXPECT_EQ(GreetedAfter(5000), "");
    farm.harvestGoesOn.Set(false);
    Player().PlayerGoalStep.Set(10);
    EXPECT_EQ(GreetedAfter(5000), "");
}

TEST_F(SessionStartServiceTest, WhoMustFirstChooseBetweenTwoFarmsIsGreetedAfterwards) {
    Player().CloudSyncConflict.Set(true);
    EXPECT_EQ(GreetedAfter(601), "");
    Player().CloudSyncConflict.Set(false);
    EXPECT_EQ(Greeted(), "welcome gift");
}

TEST_F(SessionStartServiceTest, GreetsNobodyForWhomNothingWaits) {
    farm.Restart(Island());
    EXPECT_EQ(GreetedAfter(5000), "");
}

TEST_F(SessionStartServiceTest, CountsTheMinutesSinceTheHarvestAndTheTapsAnew) {
    const auto minute = 60 * Kiln::ticksPerSecond;
    const auto saved = Player().LeftAt = Player().LastSaved.Value();
    Player().LastSessionStart.Set(saved - 30 * minute);
    Player().LastHarvestTime = saved - 10 * minute;
    Player().MinutesSinceHarvest = 5;
    Player().TapsInSession = 7;
    int reported = 0;
    const Kiln::Subscription report =
        Player().SessionNumber.Subscribe([&](int) { reported = Player().TapsInSession; });
    Player().LastSessionStart.Set(saved + minute);
    Player().SessionNumber.Set(Player().SessionNumber.Value() + 1);
    EXPECT_EQ(reported, 7); // of the last session
    EXPECT_EQ(Player().MinutesSinceHarvest, 15);
    EXPECT_EQ(Player().TapsInSession, 0);
}

} // namespace Quorvel::Tillwick
