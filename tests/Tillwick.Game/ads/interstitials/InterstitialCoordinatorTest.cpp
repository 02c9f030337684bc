#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialStateRepository.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Max/LocalAdNetwork.h"
#include "Tillwick.Max/TestAd.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The shipped game, with the ad campaign that comes with it.
class InterstitialCoordinatorTest : public testing::Test {
protected:
    // Sets how many days ago the game was installed.
    void GoToDay(int day) const {
        farm().Player.InstallTime =
            farm().timeService.NowTicks() - day * Kiln::ticksPerDay - Kiln::ticksPerSecond;
    }
    void PassHours(double hours) {
        game.time.Advance(hours * 3600);
        game.Wait(2);
    }
    // Watches an ad after a harvest to the end. Returns whether there was one.
    bool HasAd() {
        bool isOver = false;
        const auto request = game.Get<IInterstitialCoordinator>()
                                 .ShowIfAllowed(AdPlacement::harvestResults)
                                 .Subscribe([](bool) {}, nullptr, [&] { isOver = true; });
        if (isOver) return false;
        game.Wait(6);
        EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::InterstitialAd);
        EXPECT_FALSE(isOver);
        auto* ad = game.phone.engine.world.FindComponent<TestAd>();
        EXPECT_TRUE(ad) << "the game waits for an ad that hasn't started";
        if (ad) ad->Close();
        game.Wait(0.1);
        EXPECT_TRUE(isOver);
        EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::None);
        return true;
    }
    GameService& farm() const { return game.Get<GameService>(); }

    const Kiln::LogSink log;
    RunningGame game{SkipTutorial};
};

TEST_F(InterstitialCoordinatorTest, ThereIsOneAdADayFromTheSecondWeekOn) {
    game.Wait(121);
    GoToDay(6);
    EXPECT_FALSE(HasAd());
    GoToDay(8);
    auto& trouble = game.Get<LocalAdNetwork>().Trouble;
    trouble = AdTrouble::RanOut;
    EXPECT_FALSE(HasAd()) << "the loaded ad has expired";
    trouble = AdTrouble::None;
    EXPECT_TRUE(HasAd());
    PassHours(5);
    EXPECT_FALSE(HasAd());

    GoToDay(9);
    game.Get<IAdService>().ShowAd(AdPlacement::sun);
    game.Wait(6);
    game.phone.engine.world.FindComponent<TestAd>()->Close();
    game.Wait(0.1);
    EXPECT_FALSE(HasAd()) << "rewarded ads count as well";
    PassHours(3.9);
    EXPECT_FALSE(HasAd());
    PassHours(0.2);
    farm().Player.NoAds.HasNonNoAdsPurchase = true;
    EXPECT_FALSE(HasAd());
    EXPECT_FALSE(game.Get<IAdService>().InterstitialReady().Value()) << "none is loaded in vain";
    farm().Player.NoAds.HasNonNoAdsPurchase = false;
    auto popup = game.Get<PopupHost>().Ask({.Name = "news", .QuietSeconds = 60});
    EXPECT_FALSE(HasAd()) << "a popup comes first";
    popup.End();
    EXPECT_TRUE(HasAd());
    EXPECT_FALSE(log.Has(Kiln::LogLevel::Exception, ""));
}

// First the farm is reloaded below an open ad. Then the save says that the game ended during an ad.
TEST_F(InterstitialCoordinatorTest, AnInterruptedAdBlocksNothingForEver) {
    GoToDay(8);
    game.Wait(121);
    game.Get<IInterstitialCoordinator>().ShowIfAllowed(AdPlacement::harvestResults);
    game.Wait(1);
    farm().ReloadMain();
    game.Wait(5);
    ASSERT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::InterstitialAd);
    game.phone.engine.world.FindComponent<TestAd>()->Close();
    game.Wait(0.1);
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::None);

    const auto load = [this] { return game.Get<InterstitialStateRepository>().Load().Progress; };
    auto progress = load();
    EXPECT_EQ(progress->ImpressionsInCycle, 1);
    EXPECT_FALSE(progress->AdOnScreen);
    progress->AdOnScreen = {"lost", AdPlacement::harvestResults, 8};
    progress->Cooldown.reset();
    farm().ReloadMain();
    game.Wait(5);
    progress = load();
    EXPECT_FALSE(progress->AdOnScreen);
    EXPECT_TRUE(progress->Cooldown);
}

// Nobody knows how many ads there were, so none may follow on that day.
TEST_F(InterstitialCoordinatorTest, ADamagedRecordStopsAdsForTheDay) {
    GoToDay(8);
    game.Wait(121);
    auto& store = game.Get<CampaignProgressStore>();
    store.PruneWhere([](const auto&) { return true; });
    const auto damaged = Kiln::Json::Parse(
        R"({"frameworkId": "interstitialAds", "createdUtc": 1, "terminal": false, "payload": {"cycleIndex": "?"}})");
    game.Get<PlayerData>().CampaignProgressById.Set("old", CampaignProgressJson::ReadEntry("old", damaged));
    farm().ReloadMain();
    game.Wait(5);
    EXPECT_FALSE(game.Get<CampaignProgressStore>().Contains("old"));
    PassHours(4.1);
    EXPECT_FALSE(HasAd());
    GoToDay(9);
    EXPECT_TRUE(HasAd());
}

// A short absence or a restart doesn't prolong the time without ads. A long absence begins it again.
TEST_F(InterstitialCoordinatorTest, AShortAbsenceContinuesTheSession) {
    auto& clock = game.Get<InterstitialSessionClock>();
    const auto left = [](const InterstitialSessionClock& session, int seconds) {
        return session.ProtectionRemainingSeconds(seconds).value_or(-1);
    };
    const auto leave = [&](double seconds) {
        game.phone.engine.SetPaused(true);
        game.time.Advance(seconds);
        game.phone.engine.SetPaused(false);
        game.Wait(0.1);
    };
    const double atFirst = left(clock, 1000);
    EXPECT_FALSE(clock.IsProtectionOver(1000));
    leave(500);
    EXPECT_NEAR(left(clock, 2000), atFirst - 500, 1) << "another campaign changes only the next session";

    const auto restart = [&] {
        const auto session =
            std::make_shared<InterstitialSessionClock>(game.Get<IPlayerPrefs>(), game.Get<IAdService>(),
                                                       game.Get<IServerTimeSync>(), game.Get<ITimeService>());
        session->MarkFarmInteractive();
        return left(*session, 2000);
    };
    EXPECT_NEAR(restart(), atFirst - 500, 1);
    leave(601);
    EXPECT_NEAR(left(clock, 2000), 2000, 1);
}

} // namespace Quorvel::Tillwick
