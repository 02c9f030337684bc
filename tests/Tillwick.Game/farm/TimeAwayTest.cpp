#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"

namespace Quorvel::Tillwick {

class TimeAwayTest : public FarmTest {
protected:
    float Crop(int position) const { return farm.Plot(position).State->AccumulatedCrop.Value(); }
};

TEST_F(TimeAwayTest, NoRoundIsLostOrCountedTwice) {
    farm.Open(1).AddFarmer(); // rounds of 3 seconds
    farm.Open(2);
    farm.Play(1);
    farm.Leave(7.5);
    EXPECT_EQ(Crop(1), 2);
    farm.Play(0.6);
    EXPECT_EQ(Crop(1), 3);
    for (int i = 0; i < 6; ++i)
        farm.Leave(1);
    EXPECT_EQ(Crop(1), 5);
    EXPECT_EQ(Crop(2), 1); // the crop waits to be collected
    farm.Leave(28800);
    EXPECT_EQ(Crop(1), 9605);
    EXPECT_EQ(Crop(2), 1);
}

TEST_F(TimeAwayTest, AFinishedRoundGetsNoBonusWithoutRain) {
    farm.Open(1).AddFarmer();
    farm.harvestGoesOn.Set(true); // a harvest delays the crop of the finished round
    farm.Play(10);
    farm.harvestGoesOn.Set(false);
    farm.Leave(3);
    EXPECT_EQ(Crop(1), 2);
}

TEST_F(TimeAwayTest, AKilledGameLosesNoTime) {
    farm.Open(1).AddFarmer();
    farm.Play(1);
    Save();
    farm.Play(1.5);
    farm.time.Advance(30);
    farm.Restart();
    EXPECT_EQ(Crop(1), 10);
    farm.Restart();
    farm.Play(0.6);
    EXPECT_EQ(Crop(1), 11);
}

TEST_F(TimeAwayTest, ClosingAsSoonAsTheFarmAppearsLosesNoTime) {
    farm.Open(1).AddFarmer();
    Save();
    for (int frames = 1; frames <= 4; ++frames) {
        farm.time.Advance(3000);
        farm.Start();
        farm.Frame(frames);
        farm.engine.SetPaused(true);
        farm.engine.scenes.Close();
        farm.engine.SetPaused(false);
    }
    farm.Restart();
    EXPECT_EQ(Crop(1), 4000);
}

TEST_F(TimeAwayTest, RoundsGoOnWhenTheClockIsSetBack) {
    farm.Open(1).AddFarmer();
    farm.Play(3.1);
    farm.time.ShiftClock(-86400);
    farm.Play(6);
    EXPECT_EQ(Crop(1), 3);
    farm.Leave(3000);
    EXPECT_NEAR(Crop(1), 1003, 1);
}

TEST_F(TimeAwayTest, AClockSetBackGivesNothingAndTakesNothing) {
    farm.Open(1).AddFarmer();
    Game().CurrentLocation.RainTimer.Set(100);
    farm.Play(3.1);
    const float crop = Crop(1);
    farm.Leave(-86400);
    EXPECT_EQ(Crop(1), crop);
    EXPECT_NEAR(Game().CurrentLocation.RainTimer.Value(), 97, 0.1);
    farm.Play(3.1);
    EXPECT_GT(Crop(1), crop);
}

TEST_F(TimeAwayTest, TimersRunDownAndTheSunEnds) {
    farm.Open(1).AddFarmer();
    auto& player = Player();
    player.PlayerGoalStates.Set(1, std::make_shared<PlayerGoalState>("a", 0, 1, 40, true, true, 0, ""));
    Game().CurrentLocation.RainTimer.Set(31);
    player.RainbowTimer.Set(0);
    player.OfferTimer.Set(300);
    player.SunTimer.Set(500);
    farm.Leave(100);
    EXPECT_NEAR(farm.Get<TimeAway>().lastSecsAwayWithRain, 31, 0.1);
    EXPECT_EQ(Crop(1), 33 + 10); // rounds in the rain count twice
    EXPECT_EQ(Game().CurrentLocation.RainTimer.Value(), 0);
    EXPECT_NEAR(player.OfferTimer.Value(), 200, 0.1);
    EXPECT_EQ(player.SunTimer.Value(), 0);
    EXPECT_EQ((*player.PlayerGoalStates.Find(1))->CooldownTimer.Value(), 0);
}

TEST_F(TimeAwayTest, TheSiloFillsWhenNoFarmWasPlayedForAWhile) {
    Player().PurchasedSiloLevel.Set(1);
    farm.Leave(60);
    EXPECT_EQ(Player().AccumulatedTimeInSilo.Value(), 0);
    farm.Leave(95);
    EXPECT_NEAR(Player().AccumulatedTimeInSilo.Value(), 95, 0.1);
    Save();
    farm.time.Advance(1000);
    farm.Restart(Island());
    farm.Play(60);
    Save();
    farm.Restart(); // the farm was left long ago, the island just now
    EXPECT_NEAR(farm.Get<TimeAway>().lastSecsAwayFromGame, 1060, 1);
    EXPECT_LT(Player().AccumulatedTimeInSilo.Value(), 100 + 1000);
}

TEST_F(TimeAwayTest, TheSiloFillsAfterAVisitToAnEventFarmOnAWrongDate) {
    Player().PurchasedSiloLevel.Set(1);
    Save();
    farm.time.ShiftClock(864000);
    farm.Restart(Island());
    Save();
    farm.time.ShiftClock(-864000);
    farm.Restart();
    const float before = Player().AccumulatedTimeInSilo.Value();
    farm.Leave(3600);
    EXPECT_NEAR(Player().AccumulatedTimeInSilo.Value(), before + 3600, 1);
}

// The crop comes some frames after the return. Until then, the player may leave again or the game may be
// killed.
TEST_F(TimeAwayTest, CropWithoutAFarmerKeepsTheRainInWhichItRipened) {
    const struct {
        float rain; // from one second after the start of the round, which takes six
        std::vector<double> timesAway;
        float crop;
    } cases[] = {{6, {60}, 2},    {4, {60}, 1},     {6, {1, 60}, 2},
                 {4, {1, 60}, 1}, {6, {60, 60}, 2}, {90, {60}, 2}};
    farm.Open(2);
    for (const bool isKilled : {false, true})
        for (const auto& [rain, timesAway, crop] : cases) {
            farm.Play(1);
            Game().CurrentLocation.RainTimer.Set(rain);
            const auto foretold = farm.Get<TimeAway>().calculateGoldGainedWhileAway(60);
            for (const double seconds : timesAway) {
                farm.engine.SetPaused(true);
                farm.time.Advance(seconds);
                farm.engine.SetPaused(false);
                farm.Frame();
            }
            Save();
            if (isKilled) farm.Restart();
            farm.Play(0.1);
            EXPECT_EQ(Crop(2), crop) << rain << " seconds of rain, " << timesAway.size() << " times away";
            EXPECT_EQ(foretold, farm.Plot(2).accumulatedProfit.Value());
            Game().CurrentLocation.RainTimer.Set(0);
            farm.Plot(2).CollectCrop();
            farm.Play(6.1);
            EXPECT_EQ(Crop(2), 1);
            farm.Plot(2).CollectCrop();
        }
}

TEST_F(TimeAwayTest, ARainbowShortensRoundsOnlyUntilItEnds) {
    farm.Open(1).AddFarmer(); // rounds of 3 seconds, or 0.99 in a rainbow
    Player().DurableOfflineCoinMultiplier.Set(2);
    Player().RainbowTimer.Set(99);
    Game().CurrentLocation.RainTimer.Set(129);
    const auto foretold = farm.Get<TimeAway>().calculateGoldGainedWhileAway(399);
    farm.Leave(399);
    EXPECT_NEAR(Crop(1), (100 + 100 + 100 + 10) * 2, 4); // the second 100 and the 10 are the rain's bonus
    EXPECT_NEAR(foretold.ToDouble(), farm.Plot(1).profit(Crop(1)).ToDouble(), 16);
    EXPECT_EQ(Player().RainbowTimer.Value(), 0);
}

// In a rainbow, the round would have been over.
TEST_F(TimeAwayTest, CropThatRipensAfterARainbowAndItsRainIsDry) {
    farm.Open(2); // rounds of 6 seconds, or 1.98 in a rainbow
    Player().RainbowTimer.Set(3);
    Game().CurrentLocation.RainTimer.Set(3);
    farm.Leave(4);
    EXPECT_EQ(Crop(2), 0);
    farm.Play(3);
    EXPECT_EQ(Crop(2), 1);
}

TEST_F(TimeAwayTest, ATimeSkipFinishesRoundsButMovesNoTimers) {
    farm.Open(1).AddFarmer();
    farm.Open(2);
    Player().OfferTimer.Set(300);
    farm.Play(1);
    farm.Get<TimeAway>().AdvancePlotsFromTimeSkip(3600);
    farm.Frame(3);
    EXPECT_EQ(Crop(1), 1200);
    EXPECT_EQ(Crop(2), 1);
    EXPECT_GT(Player().OfferTimer.Value(), 290);
    farm.Play(2.1);
    EXPECT_EQ(Crop(1), 1201);
    Game().CurrentLocation.RainTimer.Set(100); // counts for the whole hour
    farm.Get<TimeAway>().AdvancePlotsFromTimeSkip(3600);
    EXPECT_EQ(Crop(1), 1201 + 2400);
}

} // namespace Quorvel::Tillwick
