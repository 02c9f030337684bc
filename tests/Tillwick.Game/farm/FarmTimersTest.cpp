#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

using FarmTimersTest = FarmTest;

TEST_F(FarmTimersTest, AdsStartTheWeather) {
    auto& rain = Game().CurrentLocation.RainTimer;
    rain.Set(100000);
    for (int i = 0; i < 2; ++i)
        farm.ads.earned.Publish(AdPlacement::cloud);
    EXPECT_EQ(rain.Value(), 115200);
    farm.ads.earned.Publish(AdPlacement::sun);
    EXPECT_FALSE(farm.Get<Weather>().SunEventOn.Value());
    farm.Frame(3);
    EXPECT_EQ(farm.Get<Weather>().SunBonusMultiplier.Value(), 2);
    EXPECT_EQ(farm.ads.sunAdsWatched, 1);
    farm.Play(20);
    EXPECT_FALSE(farm.Get<Weather>().SunEventOn.Value());
    EXPECT_EQ(rain.Value(), 115180);
}

TEST_F(FarmTimersTest, AdsForTheBirdAddUp) {
    const auto start = farm.saves->timeService.NowTicks();
    for (int i = 0; i < 8; ++i)
        farm.ads.earned.Publish(AdPlacement::bird);
    EXPECT_EQ(Player().BirdLevel.Value(), 6);
    EXPECT_EQ(Player().BirdTimestamp.Value(), start + 6 * 10800 * Kiln::ticksPerSecond);
    EXPECT_FALSE(farm.Get<Bird>().BirdCollectable.Value());
    farm.Leave(6 * 10800);
    farm.Play(1);
    EXPECT_TRUE(farm.Get<Bird>().BirdCollectable.Value());
}

TEST_F(FarmTimersTest, CollectingCropCountsAsTaps) {
    EXPECT_EQ(Player().TapsInLifetime.Value(), 0);
    for (int i = 0; i < 2; ++i)
        Game().Plots.CollectSwipes.Publish("Carrots");
    EXPECT_EQ(Player().TapsInLifetime.Value(), 2);
}

TEST_F(FarmTimersTest, TimersOfTheMainFarmStopOnEventFarms) {
    Player().OfferTimer.Set(100);
    Player().RainbowTimer.Set(100);
    Player().PayDayTimer.Set(0.4F);
    farm.Play(2.1);
    EXPECT_EQ(Player().OfferTimer.Value(), 98);
    EXPECT_EQ(Player().RainbowTimer.Value(), 98);
    EXPECT_EQ(Player().PayDayTimer.Value(), 0);
    Save();
    farm.Restart(Island());
    Game().CurrentLocation.RainTimer.Set(100);
    farm.Play(2.1);
    EXPECT_EQ(Player().OfferTimer.Value(), 98);
    EXPECT_EQ(Player().RainbowTimer.Value(), 98);
    EXPECT_EQ(Game().CurrentLocation.RainTimer.Value(), 98);
}

} // namespace Quorvel::Tillwick
