#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsRecord.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// A mistake in what is sold for money must not be sold.
TEST(NoAdsTest, CampaignsSellTheRightProducts) {
    const TestTables tables;
    std::string products = "Id\n";
    for (const std::string product : {"weeks\t\tconsumable", "months\t\tconsumable", "lifetime\t\tdurable"})
        products += "com.quorvel.brusk.noads." + product +
                    "\tName\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\tfalse\t\t1\n";
    tables.Ship("iap", products);
    const std::string offer = R"({"offer_id": "quiet",
        "package1": {"bundleId": "com.quorvel.brusk.noads.weeks", "duration_days": 14, "gems": 0},
        "package2": {"bundleId": "com.quorvel.brusk.noads.months", "duration_days": 60, "gems": 500},
        "package3": {"bundleId": "com.quorvel.brusk.noads.lifetime", "duration_days": -5, "gems": 900}})";
    const auto accepts = [&offer](const std::string& right, const std::string& wrong) {
        std::string content = offer;
        content.replace(content.find(right), right.size(), wrong);
        try {
            NoAdsOfferCampaignFactory().ParseCampaign({.CampaignId = "a",
                                                       .Data = Kiln::Json::Parse(content),
                                                       .StartAt = Kiln::DateTime(2025, 1, 1),
                                                       .EndAt = Kiln::DateTime(2099, 1, 1)});
            return true;
        } catch (const Kiln::Error&) {
            return false;
        }
    };
    EXPECT_TRUE(accepts("quiet", "quiet"));
    const std::pair<const char*, const char*> mistakes[] = {
        {"quiet", " "},
        {"quiet", "\\\""},
        {"noads.weeks", "iap1"},
        {"noads.weeks", "noads.lifetime"},
        {"noads.lifetime", "noads.weeks"},
        {"14", "0"},
        {"14", "14.0"},
        {"60", "3651"},
        {"500", "-1"},
        {"500", "\"500\""},
        {"\"gems\": 0", "\"is_lifetime\": true, \"gems\": 0"},
        {"package2", "another"}};
    for (const auto& [right, wrong] : mistakes)
        EXPECT_FALSE(accepts(right, wrong)) << right << " " << wrong;
}

TEST(NoAdsTest, AnotherCopyOfTheFarmTakesNoDays) {
    const NoAdsRecord record{.Grant = {.Package = {.Days = 14}, .EndUtc = 50}};
    for (const std::int64_t end : {49, 51}) {
        NoAdsRecord other{.Grant = {.EndUtc = end}};
        other.Adopt(record);
        EXPECT_EQ(other.Grant.EndUtc, std::max<std::int64_t>(end, 50));
    }
    const auto endIn = [&](const char* save) {
        auto kept = Kiln::Json::ParseSave(save);
        record.KeepIn(kept);
        EXPECT_EQ(kept.Find("Level")->Integer(), 7);
        return NoAdsGrant::FromJSON(*kept.Find("NoAds")->Find("Grant")).EndUtc;
    };
    EXPECT_EQ(endIn(R"({"Level":7})"), 50);
    EXPECT_EQ(endIn(R"({"NoAds":{"Grant":{"EndUtc":49}},"Level":7})"), 50);
    EXPECT_EQ(endIn(R"({"NoAds":{"Grant":{"EndUtc":3155378975999999999}},"Level":7})"), NoAdsGrant::Never);
}

} // namespace Quorvel::Tillwick
