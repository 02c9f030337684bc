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

    // Returns what greets the player after this time away. Counts the session itself, because no
    // SessionService runs here.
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

TEST_F(SessionStartServiceTest, GreetsIfCropOrAPaydayWaits) {
    EXPECT_EQ(GreetedAfter(601), "welcome gift");
    Player().PayDayTimer.Set(900);
    EXPECT_EQ(GreetedAfter(800), "welcome gift");
    EXPECT_EQ(GreetedAfter(800), "payday gift"); // payday has come
    Player().PayDayTimer.Set(-1);
    farm.harvestGoesOn.Set(true);
    EXPECT_EQ(GreetedAfter(5000), "");
    farm.harvestGoesOn.Set(false);
    Player().PlayerGoalStep.Set(10);
    EXPECT_EQ(GreetedAfter(5000), "");
}

TEST_F(SessionStartServiceTest, GreetsAfterTheChoiceBetweenTwoFarms) {
    Player().CloudSyncConflict.Set(true);
    EXPECT_EQ(GreetedAfter(601), "");
    Player().CloudSyncConflict.Set(false);
    EXPECT_EQ(Greeted(), "welcome gift");
}

TEST_F(SessionStartServiceTest, DoesNotGreetWhenNothingWaits) {
    farm.Restart(Island());
    EXPECT_EQ(GreetedAfter(5000), "");
}

TEST_F(SessionStartServiceTest, ANewSessionAddsMinutesSinceTheHarvestAndResetsTaps) {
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
    EXPECT_EQ(reported, 7); // the taps of the last session
    EXPECT_EQ(Player().MinutesSinceHarvest, 15);
    EXPECT_EQ(Player().TapsInSession, 0);
}

} // namespace Quorvel::Tillwick
