#include "Tillwick.Max/MaxAdService.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/ads/RewardedLoadPolicy.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Max/IMaxConsentGate.h"
#include "Tillwick.Max/ManualAdNetwork.h"
#include "Tillwick.Max/WaterfallAdUnitStrategy.h"

#include <algorithm>

namespace Quorvel::Tillwick {

struct TestAdConfig : GameSettings {
    std::vector<std::string> AllRewardedAdUnitIds() const override { return {"dear", "cheap"}; }
    std::vector<std::string> AllInterstitialAdUnitIds() const override {
        return {"page", "cheap", "", "page"};
    }
};

class MaxAdServiceTest : public Kiln::EngineTest,
                         public IConnectivityService,
                         public IMaxConsentGate,
                         public ITimeService,
                         public IInterstitialEventSink {
protected:
    MaxAdServiceTest() {
        for (const auto& [name, stream] :
             std::map<std::string, Kiln::Stream<AdResult>>{{"started", ads.AdStarted()},
                                                           {"watched", ads.AdsWatched()},
                                                           {"failed", ads.AdFailed()},
                                                           {"closed", ads.AdClosed()},
                                                           {"pay", ads.AdWatchedAndClosed()}})
            subscriptions.Add(stream.Subscribe([this, name](const AdResult& result) {
                calls.push_back(name + " " + Kiln::EnumText(result.placement));
            }));
    }

    void Start() {
        network.OnSdkInitialized.Publish(true);
        Offer("dear");
        network.calls.clear();
    }
    void Offer(const std::string& unit) {
        network.ready.insert(unit);
        network.OnRewardedAdLoaded.Publish({unit});
    }
    AdUnitNews News(const std::string& placement = "sun") const {
        return {"dear", AdInfo{.Placement = placement}};
    }
    Calls TakeCalls() { return std::exchange(network.calls, {}); }

    const Kiln::ReadOnlyProperty<bool>& InternetConnectionAvailable() const override { return online; }
    bool HasStarted() const override { return hasConsents; }
    Kiln::DateTime NowUTC() const override { return Kiln::DateTime(time.UtcTicks()); }
    std::int64_t NowTicks() const override { return time.UtcTicks(); }
    Kiln::DateTime GetBeginningOfDay(Kiln::DateTime day) const override { return day.Date(); }
    bool CanTimeSpanBeAdded(Kiln::DateTime, Kiln::TimeSpan) const override { return true; }

    bool OnInterstitialDisplayed(const InterstitialAttempt& attempt) override {
        calls.push_back("displayed " + attempt.Id);
        return takesNews;
    }
    bool OnInterstitialImpression(const InterstitialImpression& impression) override {
        calls.push_back("paid for " + impression.AttemptId);
        return takesNews;
    }
    bool OnFullScreenAdEnded(const FullScreenAdEnd& end) override {
        calls.push_back(Kiln::EnumText(end.Format) + " ended");
        return takesNews;
    }

    const Kiln::LogSink log;
    Kiln::Property<bool> connection{true};
    const Kiln::ReadOnlyProperty<bool> online = connection;
    bool takesNews = true;
    bool hasConsents = true;
    ManualAdNetwork network;
    TestAdConfig config;
    WaterfallAdUnitStrategy strategy{config};
    const RewardedLoadPolicy loadPolicy;
    MaxAdService ads{strategy, network, config, *this, *this, *this, loadPolicy};
    Kiln::Subscriptions subscriptions;
};

TEST_F(MaxAdServiceTest, AWatchedAdPaysWhenItHasClosedAndTheNextOneIsLoaded) {
    ads.ShowAd(AdPlacement::sun);
    EXPECT_EQ(std::exchange(calls, {}), Calls{"failed sun"}) << "before the network has started";

    Start();
    ads.ShowAd(AdPlacement::chainOffer);
    ads.ShowAd(AdPlacement::sun); // one at a time
    network.OnRewardedAdDisplayed.Publish(News("chainOffer_L"));
    network.OnRewardedAdHidden.Publish({"cheap"}); // not about the ad on the screen
    network.OnRewardedAdReceivedReward.Publish(News("CHAINOFFER_l"));
    EXPECT_TRUE(ads.FullScreenAdInFlight().Value());
    network.OnRewardedAdHidden.Publish(News("chainOffer_L"));
    EXPECT_EQ(calls, (Calls{"failed sun", "started chainOffer", "watched chainOffer", "closed chainOffer",
                            "pay chainOffer"}));
    EXPECT_EQ(TakeCalls(), (Calls{"show dear for chainOffer_L", "load dear"}));
    EXPECT_FALSE(ads.FullScreenAdInFlight().Value());
    EXPECT_FALSE(ads.AdReady().Value());
}

// Otherwise, players would be paid first, and then told that they left the ad too early.
TEST_F(MaxAdServiceTest, AnAdAfterOneThatWasClosedEarlyPaysWhenItCloses) {
    Start();
    for (const bool isWatched : {false, true}) {
        Offer("dear");
        ads.ShowAd(AdPlacement::sun);
        network.OnRewardedAdDisplayed.Publish(News());
        calls.clear();
        if (isWatched) network.OnRewardedAdReceivedReward.Publish(News());
        network.OnRewardedAdHidden.Publish(News());
    }
    EXPECT_EQ(calls, (Calls{"watched sun", "closed sun", "pay sun"}));
}

// The events that the network reports for one ad, and how often the player is rewarded.
TEST_F(MaxAdServiceTest, EachWatchedAdPaysOnce) {
    Start();
    const auto shown = [&] { network.OnRewardedAdDisplayed.Publish(News()); };
    const auto earned = [&] { network.OnRewardedAdReceivedReward.Publish(News()); };
    const auto hidden = [&] { network.OnRewardedAdHidden.Publish(News()); };
    const auto broken = [&] { network.OnRewardedAdDisplayFailed.Publish({"dear", -1, "broken"}); };
    const auto nextAd = [&] {
        Offer("dear");
        ads.ShowAd(AdPlacement::cloud);
    };
    const auto sameAgain = [&] {
        Offer("dear");
        ads.ShowAd(AdPlacement::sun);
    };
    const std::tuple<const char*, std::vector<std::function<void()>>, int> cases[] = {
        {"closed early", {shown, hidden}, 0},
        {"never shown", {broken}, 0},
        {"reported late", {shown, hidden, earned}, 1},
        {"reported three times", {shown, earned, earned, hidden, earned}, 1},
        {"reported twice during the next ad", {shown, hidden, nextAd, earned, earned, shown, hidden}, 1},
        {"two reported during the second ad", {shown, hidden, sameAgain, shown, earned, earned, hidden}, 2},
        {"two reported late", {shown, hidden, sameAgain, shown, hidden, earned, earned}, 2},
    };
    for (const auto& [name, answers, payments] : cases) {
        Offer("dear");
        ads.ShowAd(AdPlacement::sun);
        TakeCalls();
        calls.clear();
        for (const auto& answer : answers)
            answer();
        EXPECT_EQ(std::ranges::count(calls, "pay sun"), payments) << name;
        EXPECT_FALSE(ads.FullScreenAdInFlight().Value()) << name;
        EXPECT_EQ(TakeCalls().back(), "load dear") << name;
    }
}

TEST_F(MaxAdServiceTest, ALateRewardCountsDuringTheNextAdOfTheSamePlacement) {
    Start();
    Offer("cheap");
    ads.ShowAd(AdPlacement::bird);
    network.OnRewardedAdDisplayed.Publish(News("bird"));
    network.OnRewardedAdHidden.Publish(News("bird"));
    ads.ShowAd(AdPlacement::bird);
    const AdUnitNews second{"cheap", AdInfo{.Placement = "bird"}};
    network.OnRewardedAdDisplayed.Publish(second);
    network.OnRewardedAdReceivedReward.Publish(News("bird"));
    EXPECT_EQ(std::ranges::count(calls, "pay bird"), 1);
    network.OnRewardedAdReceivedReward.Publish(second);
    network.OnRewardedAdHidden.Publish(second);
    EXPECT_EQ(std::ranges::count(calls, "pay bird"), 2);
}

TEST_F(MaxAdServiceTest, AnAdUnitWithoutAdsIsAskedLessAndLessOften) {
    Start();
    for (const int seconds : {2, 4, 8, 16, 32, 64, 64}) {
        network.OnRewardedAdLoadFailed.Publish({"cheap", 204, "none"});
        Play(seconds - 0.1);
        EXPECT_EQ(TakeCalls(), Calls{}) << seconds;
        Play(0.2);
        EXPECT_EQ(TakeCalls(), Calls{"load cheap"}) << seconds;
    }
    Offer("cheap");
    network.OnRewardedAdLoadFailed.Publish({"cheap", 204, "none"});
    Play(2.1);
    EXPECT_EQ(TakeCalls(), Calls{"load cheap"});

    // Expired ads are noticed only when an ad is wanted.
    network.ready.clear();
    ads.ShowAd(AdPlacement::sun);
    EXPECT_EQ(TakeCalls(), (Calls{"load dear", "load cheap"}));
    EXPECT_FALSE(ads.AdReady().Value());
}

TEST_F(MaxAdServiceTest, InterstitialsAreLoadedWhileWantedAndReportedOnce) {
    Start();
    EXPECT_FALSE(ads.TryShowInterstitial({"1", AdPlacement::goalsReward}));
    ads.SetInterstitialDemand(true);
    EXPECT_EQ(TakeCalls(), Calls{"load page"}) << "each unit once, without the rewarded ones";
    network.ready.insert("page");
    network.OnInterstitialAdLoaded.Publish({"page"});
    EXPECT_TRUE(ads.InterstitialReady().Value());

    // The events of this ad wait until a sink is attached, as after a change of scene.
    ASSERT_TRUE(ads.TryShowInterstitial({"1", AdPlacement::goalsReward}));
    EXPECT_TRUE(ads.IsInterstitialAttemptInFlight("1"));
    network.OnInterstitialAdDisplayed.Publish({"page"});
    network.OnInterstitialAdDisplayed.Publish({"page"});
    network.OnRewardedAdHidden.Publish(News()); // late news of an earlier ad doesn't end this one
    EXPECT_TRUE(ads.FullScreenAdInFlight().Value());
    network.OnInterstitialAdHidden.Publish({"page"});
    network.OnInterstitialAdRevenuePaid.Publish({"page"});
    EXPECT_EQ(TakeCalls(), (Calls{"show page for goalsReward", "load page", "load dear"}));

    const Calls story{"displayed 1", "Interstitial ended", "paid for 1"};
    takesNews = false;
    const auto before = ads.AttachInterstitialSink(*this);
    EXPECT_EQ(calls, Calls{});
    Frame();
    EXPECT_EQ(std::exchange(calls, {}), story);
    takesNews = true;
    const auto lease = ads.AttachInterstitialSink(*this);
    Frame();
    EXPECT_EQ(std::exchange(calls, {}), story) << "refused news is sent again";
    Frame();
    EXPECT_EQ(calls, Calls{});
}

TEST_F(MaxAdServiceTest, FailedInterstitialsAreLoadedAgainAndDoNotHoldUpTheGame) {
    Start();
    ads.SetInterstitialDemand(true);
    TakeCalls();
    network.OnInterstitialAdLoadFailed.Publish({"page", 204, "none"});
    Play(2.1);
    EXPECT_EQ(TakeCalls(), Calls{"load page"});

    network.ready.insert("page");
    ASSERT_TRUE(ads.TryShowInterstitial({"1", AdPlacement::goalsReward}));
    network.OnInterstitialAdDisplayFailed.Publish({"page", -1, "broken"});
    EXPECT_FALSE(ads.FullScreenAdInFlight().Value());
}

// Otherwise, the game would wait for the ad for ever.
TEST_F(MaxAdServiceTest, AnAdThatStopsReportingTimesOut) {
    const auto tellLate = [&] {
        network.OnRewardedAdDisplayed.Publish(News());
        network.OnRewardedAdHidden.Publish(News());
        network.OnRewardedAdReceivedReward.Publish(News());
        network.OnRewardedAdHidden.Publish(News());
    };
    Start();
    ads.ShowAd(AdPlacement::sun);
    Play(14.9);
    EXPECT_TRUE(ads.FullScreenAdInFlight().Value());
    Play(0.2);
    EXPECT_FALSE(ads.FullScreenAdInFlight().Value());
    tellLate();
    EXPECT_EQ(std::exchange(calls, {}), (Calls{"failed sun", "watched sun", "pay sun"}));

    Offer("dear");
    ads.ShowAd(AdPlacement::sun);
    Play(10);
    network.OnRewardedAdDisplayed.Publish(News());
    Play(299);
    EXPECT_TRUE(ads.FullScreenAdInFlight().Value());
    Play(2);
    EXPECT_FALSE(ads.FullScreenAdInFlight().Value());
    tellLate();
    EXPECT_EQ(std::exchange(calls, {}), (Calls{"started sun", "closed sun", "watched sun", "pay sun"}));

    const auto lease = ads.AttachInterstitialSink(*this);
    Play(0.1);
    calls.clear();
    ads.SetInterstitialDemand(true);
    network.ready.insert("page");
    ASSERT_TRUE(ads.TryShowInterstitial({"1", AdPlacement::goalsReward}));
    Play(15.1);
    network.OnInterstitialAdDisplayed.Publish({"page"});
    network.OnInterstitialAdRevenuePaid.Publish({"page"});
    network.OnInterstitialAdHidden.Publish({"page"});
    EXPECT_EQ(calls, Calls{"Interstitial ended"});
}

TEST_F(MaxAdServiceTest, TheNetworkIsStartedAgainWhenThereIsAConnection) {
    hasConsents = false;
    connection.Set(false);
    connection.Set(true);
    EXPECT_EQ(TakeCalls(), Calls{}) << "before the player has answered";
    hasConsents = true;
    connection.Set(false);
    connection.Set(true);
    EXPECT_EQ(TakeCalls(), Calls{"start"});
    Start();
    connection.Set(false);
    connection.Set(true);
    EXPECT_EQ(TakeCalls(), Calls{});
}

} // namespace Quorvel::Tillwick
