/*
 * Checks how campaigns of one type share a single skin: which one gets it, when it is passed on,
 * and what happens when loading fails. The tests publish lists of campaigns, play frames or hours,
 * and compare the states as one line of text. A campaign that holds the skin can be kept by a
 * handle, by a gate of its type or by the offer that uses it, and the others wait until it is let
 * go. Reports in the log are checked as well, because they explain a fallback or a refusal.
 */
#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/campaigns/CampaignsTest.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/LiveCampaigns.h"
#include "Tillwick.Game/campaigns/lifecycle/WantedCampaign.h"

namespace Quorvel::Tillwick {

class CampaignLifecyclesTest : public CampaignsTest {
protected:
    // Returns the campaigns' states once they no longer change.
    std::string States(const std::vector<std::string>& ids) {
        Frame(20);
        std::string text;
        for (const auto& id : ids)
            text += (text.empty() ? "" : " ") + Kiln::EnumText(lifecycles->StateOf(id));
        return text;
    }
    void PlayHours(double hours) { time.Play(engine, hours * 3600, 60); }
    // Accepts both levels, so a test pins down the text of a report but not its severity.
    bool HasReported(const std::string& text) const {
        return log.Has(Kiln::LogLevel::Warning, text) || log.Has(Kiln::LogLevel::Exception, text);
    }

    const Kiln::LogSink log;
};

TEST_F(CampaignLifecyclesTest, ATypeHasOneCampaignAtATime) {
    // The numbers are the hours from now at which a campaign begins and ends. "first" wins over
    // "second" because it began earlier, although it comes last in the list. The chain offer is of
    // another type and doesn't compete with them.
    Publish("gemOffer", {Make("late", 3, 9), Make("second", -1, 5), Make("first", -2, 2)});
    Publish("chainOffer", {Make("chain", -1, 1)});
    EXPECT_TRUE(lifecycles->IsAnyLoadingAssets());
    EXPECT_EQ(States({"first", "second", "late", "chain", "other"}), "Ready Waiting Waiting Ready Unknown");
    EXPECT_FALSE(lifecycles->IsAnyLoadingAssets());
    EXPECT_TRUE(lifecycles->CanBuildPopup("first", MenuId::GemOfferPopup));
    EXPECT_TRUE(lifecycles->TryGetIconPrefab("first"));
    EXPECT_FALSE(lifecycles->TryGetIconPrefab("second"));
    EXPECT_TRUE(HasReported("gemOffer second WaitingForWinner: stays Waiting while 'first' holds or wins"));

    PlayHours(2.1);
    // After 2.1 hours "first" (end 2) and "chain" (end 1) are over, so "second" moves up. At 5.1
    // hours "second" (end 5) is over too, and "late", which began at 3, follows.
    EXPECT_EQ(States({"first", "second", "late", "chain"}), "Ended Ready Waiting Ended");
    PlayHours(3);
    EXPECT_EQ(States({"first", "second", "late"}), "Ended Ended Ready");
    Publish("gemOffer", {});
    EXPECT_EQ(States({"late"}), "Unknown");
    EXPECT_EQ(content.Living(), 4); // only the icons are still loaded
}

TEST_F(CampaignLifecyclesTest, ACampaignInUseKeepsItsSkin) {
    Publish("gemOffer", {Make("first", -1, 1), Make("second", -1, 9)});
    Frame(10);
    // The handle keeps the content loaded beyond the campaign's end at hour 1, and even after the
    // campaign has left the published list. "second" can't have the skin until End() is called.
    auto keepAlive = lifecycles->KeepAlive("first");
    PlayHours(2);
    EXPECT_EQ(States({"first", "second"}), "Ended Waiting");
    EXPECT_TRUE(lifecycles->IsContentReady("first"));
    Publish("gemOffer", {Make("second", -1, 9)});
    EXPECT_TRUE(lifecycles->IsContentReady("first"));
    keepAlive.End();
    EXPECT_EQ(States({"first", "second"}), "Ended Ready");
}

TEST_F(CampaignLifecyclesTest, DecidesWhichCampaignGetsTheSkin) {
    using namespace CampaignWinnerRule;
    const auto a = Make("a", -2, 9), b = Make("b", -1, 9), tester = Make("debug-c", -1, 9);
    // The flags after a campaign are told apart by position. Without flags the earlier start wins,
    // so "a" (-2) beats "b" (-1), but "debug-c" beats an earlier start. The third flag beats
    // "debug-c", and the first beats the third. The second also beats "debug-c", but loses to the
    // first unless its campaign has both. Once any contender has the second flag, the decision's
    // own flag is false; if that contender loses, it goes into the last list instead of among the
    // other losers.
    const struct {
        std::vector<Contender> contenders;
        Decision decision;
    } cases[] = {
        {{}, {}},
        {{{b}, {a}}, {"a", true, {"b"}}},
        {{{a}, {tester}}, {"debug-c", true, {"a"}}},
        {{{tester}, {b, false, false, true}, {a}}, {"b", true, {"a", "debug-c"}}},
        {{{b, false, false, true}, {a, true}}, {"a", true, {"b"}}},
        {{{b, false, true}, {a}, {tester}}, {"b", false, {"a", "debug-c"}}},
        {{{b, true, true}, {a, true}, {tester}}, {"b", false, {"a", "debug-c"}}},
        {{{b, false, true}, {a, true}, {tester}}, {"a", false, {"debug-c"}, {"b"}}},
    };
    for (const auto& [contenders, decision] : cases)
        EXPECT_EQ(Decide(contenders), decision) << decision.WinnerId;
}

TEST_F(CampaignLifecyclesTest, AMissingSkinIsReplacedByTheDefaultOne) {
    struct Case {
        const char* wish;
        const char* broken;
        const char* skin; // the campaign's skin in the end; empty for none
        const char* report;
    };
    // A wish that can't be met leads to the default skin "Gems", whether the name is no skin of
    // this offer or one of its files is broken. When the default itself is broken, nothing is left
    // to fall back on and the campaign fails.
    const Case cases[] = {
        {"", "", "Gems", ""},
        {"SpringGems", "", "SpringGems", ""},
        {"Chain", "", "Gems", "fallback 'Chain'→'Gems': popup_id names no skin of this default"},
        {"SpringGems", "SpringGems/Prefabs/Extra.yaml", "Gems", "fallback 'SpringGems'→'Gems': load Failed"},
        {"", "Gems/Prefabs/GemOfferPopup.yaml", "", "[Campaign] gemOffer a DefaultSkinFailed: 'Gems' Failed"},
    };
    for (const auto& [wish, broken, skin, report] : cases) {
        content.broken = {broken};
        // Publishing "a" again restarts it, so each case loads afresh.
        Publish("gemOffer", {Make("a", -1, 9, wish)});
        EXPECT_EQ(States({"a"}), *skin ? "Ready" : "Failed") << wish;
        // Only the skin in use may stay loaded. A wished skin that failed has to be released, and
        // after a failed default neither is left.
        for (const std::string key : {"Gems", "SpringGems"})
            EXPECT_EQ(Get<ManifestLoadService>().TryGetLoaded(key) != nullptr, key == skin) << wish;
        if (*report) EXPECT_TRUE(HasReported(report)) << report;
    }
}

// While an offer uses the failed campaign, no other one replaces it.
TEST_F(CampaignLifecyclesTest, EachNewFarmRetriesAFailedCampaign) {
    content.broken = {"Gems/Prefabs/GemOfferPopup.yaml"};
    // Taken before "a" is even published. It keeps the failed campaign in its place, so "b" waits
    // although its own skin is intact.
    auto keepAlive = lifecycles->KeepAlive("a");
    Publish("gemOffer", {Make("a", -1, 9), Make("b", -1, 9, "SpringGems")});
    EXPECT_EQ(States({"a", "b"}), "Failed Waiting");
    BeginFarm();
    EXPECT_EQ(States({"a", "b"}), "Failed Waiting");
    content.broken.clear();
    // Mending the file isn't enough: a failure is final until the next farm begins.
    EXPECT_EQ(States({"a", "b"}), "Failed Waiting");
    BeginFarm();
    EXPECT_EQ(States({"a", "b"}), "Ready Waiting");
}

TEST_F(CampaignLifecyclesTest, AWrongClockEndsNoCampaignForGood) {
    Publish("gemOffer", {Make("a", -1, 9)});
    // A day ahead puts the clock past the end at hour 9. Once it is set back, only about two hours
    // have passed, so the campaign has to become Ready again; Ended must be worked out anew from
    // the clock.
    time.ShiftClock(86400);
    PlayHours(1.1);
    EXPECT_EQ(States({"a"}), "Ended");
    time.ShiftClock(-86400);
    PlayHours(1.1);
    EXPECT_EQ(States({"a"}), "Ready");
}

TEST_F(CampaignLifecyclesTest, PublishingCampaignsRestartsAll) {
    Publish("gemOffer", {Make("b", -1, 9)});
    EXPECT_EQ(States({"b"}), "Ready");
    const auto a = Make("a", -2, 9), b = Make("b", -1, 9, "SpringGems");
    Publish("gemOffer", {a, b}); // "a" begins earlier, but "b" has the skin
    EXPECT_EQ(States({"a", "b"}), "Waiting Ready");
    const auto snapshots = lifecycles->Snapshots();
    ASSERT_EQ(snapshots.size(), 2U);
    EXPECT_EQ(snapshots[1].SkinKey, "SpringGems");
    // The first publication made generation 1. The second restarted "b" with its new skin,
    // although it kept its place.
    EXPECT_EQ(snapshots[1].Generation, 2);

    isInPreloaderStage = true; // the player hasn't seen "b" yet
    Publish("gemOffer", {a, b});
    // In this stage the current holder has no advantage, so the earlier start decides and "a"
    // takes over.
    EXPECT_EQ(States({"a", "b"}), "Ready Waiting");

    const auto keepAlive = lifecycles->KeepAlive("a");
    // This leaves the states as they were, whereas the empty list below removes "b".
    PublishNothing();
    EXPECT_EQ(States({"a", "b"}), "Ready Waiting");
    EXPECT_EQ(lifecycles->StateOf("c"), CampaignContentState::Unknown);
    Publish("gemOffer", {});
    EXPECT_EQ(States({"b"}), "Unknown");
}

TEST_F(CampaignLifecyclesTest, ATypeMayDelayTheEndOfItsCampaigns) {
    // The gate is asked when a campaign leaves the list, and its stream says whether the campaign
    // may go.
    struct : ICampaignDestroyGate {
        Kiln::Stream<bool> ObserveReadyToDestroy(const std::string&) const override { return says; }
        Kiln::Stream<bool> says;
    } gate;
    gemOffer.DestroyGate = &gate;
    const auto error = std::make_exception_ptr(Kiln::Error("broken"));
    Kiln::Property<bool> isDone{false};
    const struct {
        Kiln::Stream<bool> says;
        const char* states;
        const char* report;
    } cases[] = {
        {Kiln::Just(true), "Unknown Ready", ""},
        {Kiln::Nothing<bool>(), "Unknown Ready",
         "gate of 'gemOffer' completed without a value; treated as ready"},
        {Kiln::Failing<bool>(error), "Unknown Ready", "gate of 'gemOffer' faulted; treated as ready"},
        {isDone, "Ready Waiting", ""},
    };
    for (const auto& [says, states, report] : cases) {
        // Opens the gate first, so that "b" of the case before can leave at once.
        gate.says = Kiln::Just(true);
        Publish("gemOffer", {Make("a", -1, 9)});
        EXPECT_EQ(States({"a"}), "Ready");
        gate.says = says;
        Publish("gemOffer", {Make("b", -1, 9)});
        EXPECT_EQ(States({"a", "b"}), states) << report;
        if (*report) EXPECT_TRUE(HasReported(report)) << report;
    }
    // The last case still waits here; its gate now turns to true and the skin passes to "b".
    isDone.Set(true);
    EXPECT_EQ(States({"a", "b"}), "Unknown Ready");
}

TEST_F(CampaignLifecyclesTest, ABrokenIconIsReplacedByTheDefaultOne) {
    const auto look = std::make_shared<PopupCampaignContent>();
    look->VisualIdConfig = {"gem-spring"};
    // A published campaign is const, so the test changes a copy.
    auto campaign = *Make("a", -1, 9);
    campaign.Content = look;
    Publish("gemOffer", {std::make_shared<const Campaign>(campaign)});
    EXPECT_EQ(States({"a"}), "Ready");
    // A report counts only if it names the current icon; a late one about another icon changes
    // nothing.
    lifecycles->ReportBrokenIcon("a", "gem");
    EXPECT_TRUE(
        HasReported("BrokenIconReportIgnored: reported icon 'gem' is not the current icon 'gem-spring'"));
    lifecycles->ReportBrokenIcon("a", "gem-spring");
    EXPECT_EQ(lifecycles->Snapshots()[0].IconKey, "gem");
    EXPECT_EQ(States({"a"}), "Ready");
    // Now "gem" is the current icon. With the default broken as well, there is no replacement and
    // the campaign fails.
    lifecycles->ReportBrokenIcon("a", "gem");
    EXPECT_EQ(States({"a"}), "Failed");
    EXPECT_TRUE(HasReported("(MissingWiredIcon); lifecycle failed"));
}

TEST_F(CampaignLifecyclesTest, SaysWhyAPopupCantBeMade) {
    Publish("gemOffer", {Make("a", -1, 9), Make("b", -1, 9)});
    EXPECT_EQ(States({"a", "b"}), "Ready Waiting");
    EXPECT_FALSE(lifecycles->CanBuildPopup("a", MenuId::ChainOfferPopup));
    EXPECT_FALSE(lifecycles->CanBuildPopup("b", MenuId::GemOfferPopup));
    EXPECT_TRUE(
        HasReported("gemOffer a PopupEntryMissing: manifest='Gems' entry='ChainOfferPopup' state=Ready"));
    // A waiting campaign has no manifest loaded, hence the dash.
    EXPECT_TRUE(HasReported("b PopupContentNotReady: manifest='-' entry='GemOfferPopup' state=Waiting"));
}

// An offer waits for the first campaign that it can use, unless that has ended.
TEST_F(CampaignLifecyclesTest, AnOfferChoosesTheFirstUsableCampaign) {
    const auto choose = [&](const std::string& refused) {
        const auto campaign =
            CampaignCreationOrder::Choose(*lifecycles, GetCampaigns("gemOffer").Value(),
                                          [&](const Campaign& each) { return each.CampaignId != refused; });
        return campaign ? campaign->CampaignId : "none";
    };
    // "a" ended two hours ago and is passed over. Of the two that are running, "b" began first, so
    // it is chosen before "c" although "c" is listed first.
    Publish("gemOffer", {Make("c", -1, 3), Make("b", -2, 1), Make("a", -3, -2)});
    EXPECT_EQ(choose(""), "b");
    EXPECT_EQ(States({"a", "b", "c"}), "Ended Ready Waiting");
    EXPECT_EQ(choose(""), "b");
    EXPECT_EQ(choose("b"), "c"); // though "c" has to wait for "b"
    PlayHours(2);
    // "b" ended at hour 1, while "c" runs until hour 3.
    EXPECT_EQ(choose(""), "c");
}

// An offer may need a later campaign: the player has begun it already, or can't get the first one.
TEST_F(CampaignLifecyclesTest, AWantedCampaignReplacesAnUnusedOne) {
    Publish("gemOffer", {Make("a", -2, 9), Make("b", -1, 9)});
    EXPECT_EQ(States({"a", "b"}), "Ready Waiting");
    WantedCampaign next(*lifecycles);
    // The wish is enough to move the skin, because nothing uses "a".
    next.Set(GetCampaigns("gemOffer").Value()[1]);
    EXPECT_EQ(States({"a", "b"}), "Waiting Ready");

    // With "b" in use, the wish for "a" has no effect on who holds the skin.
    const auto popup = lifecycles->KeepAlive("b");
    next.Set(GetCampaigns("gemOffer").Value()[0]);
    EXPECT_EQ(States({"a", "b"}), "Waiting Ready");
}

TEST_F(CampaignLifecyclesTest, ACampaignIsKeptWhileItsOfferUsesIt) {
    // The offer names the campaign that it uses through this property, and LiveCampaigns keeps
    // that one loaded.
    Kiln::Property<std::string> ofGems;
    LiveCampaignSource source{"gemOffer", ofGems};
    LiveCampaigns live(*lifecycles, {&source});
    live.Initialize();
    const auto id = live.ObserveLiveCampaignId("gemOffer");
    Publish("gemOffer", {Make("a", -1, 1), Make("b", -1, 9)});
    Frame(10);
    ofGems.Set("a");
    EXPECT_EQ(id.Value(), "a");
    PlayHours(2);
    EXPECT_EQ(States({"a", "b"}), "Ended Waiting");
    // Naming another campaign releases "a", which had ended at hour 1 but still blocked "b".
    ofGems.Set("b");
    EXPECT_EQ(States({"a", "b"}), "Ended Ready");
    // A type without a source has an empty id rather than an error.
    EXPECT_EQ(live.ObserveLiveCampaignId("chainOffer").Value(), "");
}

} // namespace Quorvel::Tillwick
