#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

#include "Kiln/base/Log.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

const std::string coupon = R"({"offer_id": "more", "bonus_percent": 25, "min_remaining_seconds": 60,
    "requirements": [{"type": "purchases", "op": "in", "values": [0, 3]}]})";

Campaign::Pointer Read(const std::string& content, double days = 3) {
    const Kiln::DateTime start(2030, 3, 1, Kiln::DateTimeKind::Utc);
    return CouponOfferCampaignFactory().ParseCampaign({.CampaignId = "a",
                                                       .Data = Kiln::Json::Parse(content),
                                                       .StartAt = start,
                                                       .EndAt = start + Kiln::TimeSpan::FromDays(days)});
}

std::string ErrorOf(const std::string& content, double days = 3) {
    try {
        Read(content, days);
        return "";
    } catch (const ConfigParsingException& error) {
        return error.what();
    }
}

} // namespace

TEST(CouponOfferConfigTest, ReadsTheOfferAndItsRequirements) {
    const Kiln::LogSink log;
    const auto campaign = Read(coupon, 31);
    const auto& offer = campaign->As<CouponOfferConfig>();
    EXPECT_EQ(offer.MinRemainingSeconds, 60);
    ASSERT_EQ(offer.Requirements.size(), 1U);
    EXPECT_EQ(offer.Requirements[0].Type, RequirementType::Purchases);
    EXPECT_EQ(offer.Requirements[0].Operator, RequirementOperator::In);
    EXPECT_EQ(offer.Requirements[0].Values, (std::vector<std::string>{"0", "3"}));

    const auto generous = Read(R"({"offer_id": "more", "bonus_percent": 150, "requirements": null})");
    EXPECT_EQ(generous->As<CouponOfferConfig>().BonusPercent, 100);
    EXPECT_EQ(generous->As<CouponOfferConfig>().MinRemainingSeconds, 300);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "[Coupon] more: bonus_percent 150 clamped to 100"));
}

TEST(CouponOfferConfigTest, RefusesInvalidCampaigns) {
    const struct {
        const char* right;
        const char* wrong;
        const char* problem;
    } cases[] = {
        {"\"more\"", "\" \"", "offer_id must be a non-empty string."},
        {"25", "0", "more: bonus_percent 0 is below 1."},
        {"25", "12.5", "more: bonus_percent must be an integer."},
        {"60", "-1", "more: min_remaining_seconds must be a non-negative integer."},
        {"60", "3000000000", "more: min_remaining_seconds must be a non-negative integer."},
        {"purchases", "segment", "more: unsupported requirement (index 0: unknown type 'segment')."},
        {"\"in\"", "\">\"", "more: unsupported requirement (index 0: unknown op '>')."},
        {"[0, 3]", "[]", "more: unsupported requirement (index 0: values must be a non-empty array)."},
        {"[0, 3]", "[\"3\"]", "more: unsupported requirement (index 0: values must hold integers only)."},
        {"[{\"type\": \"purchases\", \"op\": \"in\", \"values\": [0, 3]}]", "{}",
         "more: unsupported requirement (requirements is Object, expected an array)."},
    };
    for (const auto& [right, wrong, problem] : cases) {
        std::string content = coupon;
        content.replace(content.find(right), std::string(right).size(), wrong);
        EXPECT_EQ(ErrorOf(content), std::string("[Coupon] ") + problem);
    }
    EXPECT_EQ(ErrorOf(coupon, 31.5),
              "[Coupon] campaign 'a': the campaign window 31.12:00:00 exceeds 31.00:00:00.");
}

} // namespace Quorvel::Tillwick
