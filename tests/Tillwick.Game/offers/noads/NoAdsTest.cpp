#include "Kiln/base/Log.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsRecord.h"
#include "Tillwick.Game/offers/noads/window/NoAdsCardStates.h"
#include "Tillwick.Game/save/SaveKeys.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

static std::string Products() {
    std::string products = "Id\n";
    for (const std::string product : {"weeks\tweeks\tconsumable", "lifetime\tlifetime\tdurable",
                                      "months\tmonths\tconsumable", "years\tyears\tconsumable"})
        products += "com.quorvel.brusk.noads." + product +
                    "\tName\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tfalse\t\t1\n";
    return products;
}

// A campaign with a mistake must not sell anything for money.
TEST(NoAdsTest, CampaignsSellTheRightProducts) {
    const TestTables tables;
    tables.Ship("iap", Products());
    const std::string offer = R"({"offer_id": "quiet", "popup_id": null,
        "package1": {"bundleId": "com.quorvel.brusk.noads.weeks", "duration_days": 14, "gems": 0},
        "package2": {"bundleId": "com.quorvel.brusk.noads.months", "duration_days": 60, "gems": 500},
        "package3": {"bundleId": "com.quorvel.brusk.noads.lifetime", "duration_days": -5, "gems": 900}})";
    const auto problemOf = [&offer](const std::string& right, const std::string& wrong) -> std::string {
        std::string content = offer;
        content.replace(content.find(right), right.size(), wrong);
        try {
            NoAdsOfferCampaignFactory().ParseCampaign({.CampaignId = "a",
                                                       .Data = Kiln::Json::Parse(content),
                                                       .StartAt = Kiln::DateTime(2025, 1, 1),
                                                       .EndAt = Kiln::DateTime(2099, 1, 1)});
            return "";
        } catch (const ConfigParsingException& error) {
            return error.what();
        }
    };
    EXPECT_EQ(problemOf("", ""), "");
    const struct {
        const char* right;
        const char* wrong;
        const char* problem;
    } mistakes[] = {
        {"\"quiet\"", "null", "offer_id is Null, expected a string."},
        {"quiet", " ", "offer_id is empty."},
        {"null", "5", "popup_id is Integer, expected a string."},
        {"com.quorvel.brusk.noads.weeks", "gems",
         "package1 bundleId 'gems' is not a No Ads product in iap.txt."},
        {"weeks", "lifetime",
         "package1 bundleId 'com.quorvel.brusk.noads.lifetime' is a lifetime No Ads product, "
         "expected a timed one."},
        {"14", "0", "package1 duration_days must be a whole number in 1..3650."},
        {"14", "14.0", "package1 duration_days must be a whole number in 1..3650."},
        {"500", "-1", "package2 gems must be a whole number of at least 0."},
        {"\"gems\": 900", "\"is_lifetime\": false, \"gems\": 900", "package3 is_lifetime must be true."},
        {"package3", "another", "package3 is missing."}};
    for (const auto& [right, wrong, problem] : mistakes)
        EXPECT_EQ(problemOf(right, wrong), std::string("[NoAds] ") + problem);
}

// The store has one price for each of its ids.
TEST(NoAdsTest, EachPackageNeedsItsOwnStoreId) {
    const TestTables tables;
    std::string products = "Id\n";
    for (const std::string product :
         {"noads.weeks\tweeks", "noads.months\tweeks", "noads.years\t", "gems\tgems", "more\tgems"})
        products += "com.quorvel.brusk." + product +
                    "\tconsumable\tName\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tfalse\t\t1\n";
    tables.Ship("iap", products);
    const Kiln::LogSink log;
    std::vector<std::string> ids;
    for (const auto& [id, _] : IAPManager::parseIAPs())
        ids.push_back(id.substr(std::string("com.quorvel.brusk.").size()));
    EXPECT_THAT(ids, testing::ElementsAre("noads.weeks", "gems", "more"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "'weeks' is listed twice"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "noads.years': store id is missing: not a No Ads product"));
}

// A package with a pending payment blocks the others, even if it isn't offered any more.
TEST(NoAdsTest, NobodyPaysForTwoPackages) {
    using enum NoAdsCardState;
    const TestTables tables;
    tables.Ship("iap", Products());
    IAPManager::ReadItems();
    const NoAdsOfferSnapshot offer{.Package1 = {{NoAdsSlot::Package1}, "months"},
                                   .Package2 = {{NoAdsSlot::Package2}, "years"},
                                   .Lifetime = {{NoAdsSlot::Lifetime}, "lifetime"}};
    const auto states = [&](const std::set<std::string>& pending) {
        std::vector<NoAdsCardState> list;
        for (const auto& [_, state] : NoAdsCardStates::Of(pending, offer))
            list.push_back(state);
        return list;
    };
    using List = std::vector<NoAdsCardState>;
    EXPECT_EQ(states({}), List({Normal, Normal, Normal}));
    EXPECT_EQ(states({"months"}), List({Pending, Disabled, Disabled}));
    EXPECT_EQ(states({"weeks", "lifetime"}), List({Pending, Disabled, Pending}));
}

TEST(NoAdsTest, TheOfferOpensDailyUnlessThePlayerHasJustSeenIt) {
    const Kiln::DateTime now(2030, 3, 1, Kiln::DateTimeKind::Utc);
    const auto isBlocked = [now](std::int64_t ago, std::int32_t lookedIn) {
        const NoAdsAutoShowRecord record{.LastAutoShownUtc = now.Ticks() - ago,
                                         .ManualSuppressedSession = lookedIn};
        return record.IsBlockedThisSession(7, now);
    };
    EXPECT_FALSE(NoAdsAutoShowRecord().IsBlockedThisSession(7, now));
    EXPECT_FALSE(isBlocked(Kiln::ticksPerDay, 6));
    EXPECT_TRUE(isBlocked(Kiln::ticksPerDay, 7));
    EXPECT_TRUE(isBlocked(Kiln::ticksPerDay - 1, 6));
    EXPECT_TRUE(isBlocked(-Kiln::ticksPerDay, 6)); // the clock was set back
}

// It doesn't matter which farm is kept, or how often they are merged.
TEST(NoAdsTest, MergedFarmsCountTheDaysOfEachPaymentOnce) {
    const auto grant = [](const char* payment, int begin, int days) {
        return NoAdsGrant{{.Days = days}, payment, (begin + days) * Kiln::ticksPerDay};
    };
    NoAdsRecord here{.Grants = {grant("a", 0, 14), grant("b", 14, 2)}};
    NoAdsRecord there{.Grants = {grant("b", 1, 2), grant("c", 8, 7), grant("late", 50, 1)}};
    here.Grants[1].IsEndTold = true;
    Kiln::Json save(Kiln::Json::Kind::Object);
    there.AddTo(save);
    for (int i = 0; i < 2; ++i) {
        here.AddTo(save);
        here.Adopt(there);
        there = {};
        SaveKeys::Reading(save).Record("NoAds", there);
        for (const auto& record : {here, there}) {
            ASSERT_EQ(record.Grants.size(), 4U);
            EXPECT_EQ(record.Grants[2].EndUtc, 23 * Kiln::ticksPerDay);
            EXPECT_EQ(record.Last().EndUtc, 51 * Kiln::ticksPerDay);
            for (const auto& each : record.Grants)
                EXPECT_EQ(each.IsEndTold, each.TransactionId == "b");
        }
    }
}

TEST(NoAdsTest, MergingTwoFarmsLosesNoDaysWithoutAds) {
    const NoAdsRecord record{.Grants = {{.Package = {.Days = 14}, .EndUtc = 50}}};
    for (const std::int64_t end : {49, 51}) {
        NoAdsRecord other{.Grants = {{.EndUtc = end}}};
        other.Adopt(record);
        EXPECT_EQ(other.Last().EndUtc, std::max<std::int64_t>(end, 50));
    }
    auto older = Kiln::Json::ParseSave("{}"); // which lacks the whole record
    NoAdsRecord().AddTo(older);
    EXPECT_TRUE(older.Members().empty());
    const auto endIn = [&](const char* save) {
        auto kept = Kiln::Json::ParseSave(save);
        record.AddTo(kept);
        EXPECT_EQ(kept.Find("Level")->Integer(), 7);
        return NoAdsGrant::FromJSON(*kept.Find("NoAds")->Find("Grant")).EndUtc;
    };
    EXPECT_EQ(endIn(R"({"Level":7})"), 50);
    EXPECT_EQ(endIn(R"({"NoAds":{"Grant":{"EndUtc":49}},"Level":7})"), 50);
    EXPECT_EQ(endIn(R"({"NoAds":{"Grant":{"EndUtc":3155378975999999999}},"Level":7})"), NoAdsGrant::Never);
}

} // namespace Quorvel::Tillwick
