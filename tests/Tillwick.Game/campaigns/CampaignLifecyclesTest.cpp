#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/campaigns/CampaignsTest.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"

namespace Quorvel::Tillwick {

class CampaignLifecyclesTest : public CampaignsTest {
protected:
    // How far campaigns are, once nothing moves any more.
    std::string States(const std::vector<std::string>& ids) {
        Frame(20);
        std::string text;
        for (const auto& id : ids)
            text += (text.empty() ? "" : " ") + Kiln::EnumText(registry->StateOf(id));
        return text;
    }
    void PlayHours(double hours) { time.Play(engine, hours * 3600, 60); }

    const Kiln::LogSink log;
};

TEST_F(CampaignLifecyclesTest, ATypeHasOneCampaignAtATime) {
    Publish("gemOffer", {Make("late", 3, 9), Make("second", -1, 5), Make("first", -2, 2)});
    Publish("chainOffer", {Make("chain", -1, 1)});
    EXPECT_TRUE(registry->IsAnyLoadingAssets());
    EXPECT_EQ(States({"first", "second", "late", "chain", "other"}), "Ready Waiting Waiting Ready Unknown");
    EXPECT_FALSE(registry->IsAnyLoadingAssets());
    EXPECT_TRUE(registry->TryGetPopupPrefab("first", MenuId::GemOfferPopup));
    EXPECT_TRUE(registry->TryGetIconPrefab("first"));
    EXPECT_FALSE(registry->TryGetIconPrefab("second"));

    PlayHours(2.1);
    EXPECT_EQ(States({"first", "second", "late", "chain"}), "Ended Ready Waiting Ended");
    PlayHours(3);
    EXPECT_EQ(States({"first", "second", "late"}), "Ended Ended Ready");
    Publish("gemOffer", {});
    EXPECT_EQ(States({"late"}), "Unknown");
    EXPECT_EQ(content.Living(), 4); // the icons
}

TEST_F(CampaignLifecyclesTest, WhoShowsACampaignKeepsIt) {
    Publish("gemOffer", {Make("first", -1, 1), Make("second", -1, 9)});
    Frame(10);
    auto keepAlive = registry->KeepAlive("first");
    PlayHours(2);
    EXPECT_EQ(States({"first", "second"}), "Ended Waiting");
    EXPECT_TRUE(registry->IsContentReady("first"));
    Publish("gemOffer", {Make("second", -1, 9)});
    EXPECT_TRUE(registry->IsContentReady("first"));
    keepAlive.End();
    EXPECT_EQ(States({"first", "second"}), "Unknown Ready");
}

TEST_F(CampaignLifecyclesTest, WhoComesFirst) {
    struct Case {
        const char* why;
        std::vector<Campaign::Pointer> campaigns;
        const char* first;
        const char* kept = "";
    };
    const Case cases[] = {
        {"it began earlier", {Make("a", -1, 9), Make("b", -2, 9)}, "b"},
        {"in order", {Make("d", -1, 9), Make("c", -1, 9)}, "c"},
        {"testers want to see it", {Make("e", -2, 9), Make("debug-f", -1, 9)}, "debug-f"},
        {"an offer goes by it", {Make("h", -1, 9), Make("debug-f", -1, 9)}, "h", "h"},
    };
    for (const auto& each : cases) {
        const auto keepAlive = registry->KeepAlive(each.kept);
        Publish("gemOffer", each.campaigns);
        EXPECT_EQ(States({each.first}), "Ready") << each.why;
    }
}

TEST_F(CampaignLifecyclesTest, WhatCannotBeLoadedLooksLikeItsType) {
    struct Case {
        const char* wish;
        const char* broken;
        const char* skin; // which is loaded in the end
        const char* report;
    };
    const Case cases[] = {
        {"", "", "Gems", ""},
        {"SpringGems", "", "SpringGems", ""},
        {"Chain", "", "Gems", "fallback 'Chain'→'Gems': popup_id names no skin of this default"},
        {"SpringGems", "SpringGems/Prefabs/Extra.yaml", "Gems", "fallback 'SpringGems'→'Gems': load Failed"},
        {"", "Gems/Prefabs/GemOfferPopup.yaml", "", "DefaultSkinFailed: 'Gems' Failed"},
    };
    for (const auto& [wish, broken, skin, report] : cases) {
        content.broken = {broken};
        Publish("gemOffer", {Make("a", -1, 9, wish)});
        EXPECT_EQ(States({"a"}), *skin ? "Ready" : "Failed") << wish;
        for (const std::string key : {"Gems", "SpringGems"})
            EXPECT_EQ(Get<ManifestLoadService>().TryGetLoaded(key) != nullptr, key == skin) << wish;
        if (*report)
            EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, report) ||
                        log.Has(Kiln::LogLevel::Exception, report))
                << report;
    }
}

// A campaign that an offer goes by isn't passed over for another one.
TEST_F(CampaignLifecyclesTest, AFailedCampaignGetsAnotherChance) {
    content.broken = {"SpringGems/Prefabs/Extra.yaml", "Gems/Prefabs/GemOfferPopup.yaml"};
    auto keepAlive = registry->KeepAlive("a");
    Publish("gemOffer", {Make("a", -1, 9), Make("b", -1, 9, "SpringGems")});
    EXPECT_EQ(States({"a", "b"}), "Failed Waiting");
    content.broken.clear();
    EXPECT_EQ(States({"a", "b"}), "Failed Waiting");
    registry->RetryFailed();
    EXPECT_EQ(States({"a", "b"}), "Ready Waiting");
}

TEST_F(CampaignLifecyclesTest, AClockThatWasWrongEndsNothingForGood) {
    Publish("gemOffer", {Make("a", -1, 9)});
    time.SetClock(86400);
    registry->Update();
    EXPECT_EQ(States({"a"}), "Ended");
    time.SetClock(-86400);
    registry->Update();
    EXPECT_EQ(States({"a"}), "Ready");
}

// Two campaigns may be for different players.
TEST_F(CampaignLifecyclesTest, AnOfferGetsTheCampaignThatItCanUse) {
    const auto choose = [&](const std::string& refused) {
        const auto campaign =
            CampaignCreationOrder::Choose(*registry, GetCampaigns("gemOffer").Value(),
                                          [&](const Campaign& each) { return each.CampaignId != refused; });
        return campaign ? campaign->CampaignId : "none";
    };
    Publish("gemOffer", {Make("c", -1, 9), Make("b", -2, 9), Make("a", -3, -2)});
    EXPECT_EQ(States({"b", "c"}), "Ready Waiting");
    EXPECT_EQ(choose("c"), "b");
    EXPECT_EQ(choose("b"), "c");
    const auto offer = registry->KeepAlive("c");
    EXPECT_EQ(States({"b", "c"}), "Waiting Ready");
    const auto other = registry->KeepAlive("b"); // too late
    EXPECT_EQ(States({"b", "c"}), "Waiting Ready");
}

TEST_F(CampaignLifecyclesTest, TheCampaignOfAnOfferIsKept) {
    const Kiln::Property<std::string> ofGems;
    LiveCampaignSource source{"gemOffer", ofGems};
    LiveCampaigns live(*registry, {&source});
    live.Initialize();
    const auto id = live.ObserveLiveCampaignId("gemOffer");
    Publish("gemOffer", {Make("a", -1, 1), Make("b", -1, 9)});
    Frame(10);
    ofGems.Set("a");
    EXPECT_EQ(id.Value(), "a");
    PlayHours(2);
    EXPECT_EQ(States({"a", "b"}), "Ended Waiting");
    ofGems.Set("b");
    EXPECT_EQ(States({"a", "b"}), "Ended Ready");
    EXPECT_EQ(live.ObserveLiveCampaignId("chainOffer").Value(), "");
}

} // namespace Quorvel::Tillwick
