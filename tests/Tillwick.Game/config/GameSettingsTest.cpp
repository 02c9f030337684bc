#include "Tillwick.Game/config/GameSettings.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/GameSettingsFactory.h"
#include "Tillwick.Game/config/TestTables.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

GameSettings Overridden(const char* json, const GameSettings& defaults = {}) {
    const Kiln::LogSink log;
    return GameSettings::JSONToSettings(Kiln::Json::ParseSave(json), defaults);
}

TEST(GameSettingsTest, OverridesSingleValues) {
    const auto settings = Overridden(
        R"({"GachaAlwaysFits":false,"PlotAmount":"12","GachaBoxesWithCoinPurchase":5,"CoinGachaMultiplier":6,)"
        R"("OfferMinCoins":3000000000,"RewardedHighFloorCpm":1.1,"SunBonusX":2.5,"EarlyOfferBundleId":"b",)"
        R"("Segments":{"A":1,"B":0},"XPromotedApps":["x"],"MaxBirdLevel":5.5,"GoalEasyGems":3000000000,)"
        R"("BirdDuration":1e40})");
    EXPECT_FALSE(settings.GachaAlwaysFits);
    EXPECT_EQ(settings.PlotAmount, 9);
    EXPECT_EQ(settings.MaxBirdLevel, 6);
    EXPECT_EQ(settings.GoalEasyGems, 2);
    EXPECT_EQ(settings.BirdDuration, 10800);
    EXPECT_EQ(settings.CoinGachaMultiplier, 5);
    EXPECT_EQ(settings.OfferMinCoins, 3000000000);
    EXPECT_EQ(settings.RewardedHighFloorCpm, 1.1F);
    EXPECT_EQ(settings.SunBonusX, 2.5F);
    EXPECT_EQ(settings.EarlyOfferBundleId, "b");
    EXPECT_EQ(settings.Segments, (std::vector<std::string>{"A", "B"}));
    EXPECT_EQ(settings.XPromotedApps, GameSettings().XPromotedApps);
    EXPECT_EQ(settings.GemSubscriptionDailyAmount, 150);
}

TEST(GameSettingsTest, EventsInheritTheDefaultEventSettings) {
    const auto settings = Overridden(R"({"DefaultEventLocationSettings":{"WelcomeBackCooldown":60},)"
                                     R"("EventLocationSettings":{"one":{},"two":{"FastForwardIAP":"x"}}})");
    EXPECT_EQ(settings.MainLocationSettings.WelcomeBackCooldown, 600);
    EXPECT_EQ(settings.EventLocationSettings.at("one").WelcomeBackCooldown, 60);
    EXPECT_EQ(settings.EventLocationSettings.at("two").FastForwardIAP, "x");

    // If a name appears twice, the whole field is ignored.
    const auto next = Overridden(R"({"EventLocationSettings":{"one":{},"one":{}}})", settings);
    EXPECT_EQ(next.EventLocationSettings.size(), 2U);
}

TEST(GameSettingsTest, DamagedOverridesLeaveTheDefaults) {
    const TestTables tables;
    const Kiln::LogSink log;
    StringCache cache(tables.settings);
    const GameSettingsFactory factory(tables.settings, cache);
    cache.Cache("Settings", R"({"PlotAmount":12})");
    EXPECT_EQ(factory.Create()->PlotAmount, 12);
    cache.Cache("Settings", R"({"PlotAmount":12)");
    EXPECT_EQ(factory.Create()->PlotAmount, 9);

    Kiln::WriteFileWhole(Kiln::ApplicationFacts::Current().dataPath + "/Config/Settings", "garbled");
    StringCache next(tables.settings);
    EXPECT_EQ(GameSettingsFactory(tables.settings, next).Create()->PlotAmount, 9);
}

TEST(GameSettingsTest, BackendOverridesReplaceShippedSettings) {
    const TestTables tables;
    const auto plots = [&] {
        StringCache cache(tables.settings);
        const auto settings = GameSettingsFactory(tables.settings, cache).Create();
        return std::pair(settings->PlotAmount, settings->SiloTimeAwayMin);
    };
    const std::string file = Kiln::ApplicationFacts::Current().assetsPath + "/Settings.json";
    const std::string shipped = R"({"PlotAmount": 7, "SiloTimeAwayMin": 60})";
    Kiln::WriteFileWhole(file, MessageSigner(tables.settings.Text("SigningKey")).Sign(shipped));
    EXPECT_EQ(plots(), std::pair(7, 60.0F));
    StringCache(tables.settings).Cache("Settings", R"({"PlotAmount": 12})");
    EXPECT_EQ(plots(), std::pair(12, 60.0F));

    const Kiln::LogSink log;
    Kiln::WriteFileWhole(file, shipped);
    EXPECT_EQ(plots(), std::pair(12, 90.0F));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "Tampered content for: Settings"));
}

TEST(GameSettingsTest, EachAdUnitHasItsBidFloor) {
    Kiln::Settings accounts;
    accounts.Set("MaxRewardedAdUnitId", "rewarded");
    accounts.Set("MaxRewardedHighFloorAdUnitId", "rewarded high");
    accounts.Set("MaxInterstitialAdUnitId", "interstitial");
    accounts.Set("MaxInterstitialHighFloorAdUnitId", "interstitial high");
    const GameSettings settings(accounts);
    const std::pair<const char*, double> floors[] = {
        {"rewarded high", 12}, {"rewarded", 0}, {"interstitial high", 7}, {"interstitial", 1}, {"", 0}};
    for (const auto& [id, floor] : floors)
        EXPECT_EQ(settings.GetBidFloorCpm(id), floor) << id;
}

} // namespace Quorvel::Tillwick
