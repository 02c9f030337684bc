#include "Tillwick.Game/offers/coupons/campaigns/CouponGates.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

using enum CouponGateFlags;

namespace {

const Kiln::DateTime start(2030, 3, 1, Kiln::DateTimeKind::Utc);

Kiln::DateTime After(double seconds) { return start + Kiln::TimeSpan::FromSeconds(seconds); }

// Makes a campaign that lasts for an hour.
Campaign::Pointer Make(const std::string& id, double begin = 0) {
    const auto offer = std::make_shared<CouponOfferConfig>();
    offer->Requirements = {
        {RequirementType::DaysSinceFirstSession, RequirementOperator::GreaterOrEqual, {"2"}}};
    return std::make_shared<const Campaign>(Campaign{id, {}, id, offer, After(begin), After(begin + 3600)});
}

} // namespace

TEST(CouponGatesTest, EachFailedGatePreventsACoupon) {
    const CouponProgress other("b", start, After(1800));
    const CouponGateInputs good{.Facts = {.DaysSinceFirstSession = 2},
                                .NowUtc = After(3300),
                                .Current = &other, // which has ended
                                .IsServerTimeSynced = true,
                                .IsTutorialDone = true,
                                .IsMainLocation = true,
                                .IsConfigApplied = true,
                                .IsContentReady = true};
    const auto campaign = Make("a");
    EXPECT_TRUE(CouponGates::Evaluate(*campaign, good).CanCreate());
    const struct {
        std::function<void(CouponGateInputs&)> spoil;
        std::set<CouponGateFlags> failed;
    } cases[] = {
        {[](auto& inputs) { inputs.NowUtc = After(-1); }, {CampaignActive, NoOtherLiveInstance}},
        {[](auto& inputs) { inputs.NowUtc = After(3600); }, {CampaignActive, MinRemainingTime}},
        {[](auto& inputs) { inputs.NowUtc = After(3301); }, {MinRemainingTime}},
        {[](auto& inputs) { inputs.IsServerTimeSynced = false; }, {ServerTimeSynced}},
        {[](auto& inputs) { inputs.IsTutorialDone = false; }, {TutorialDone}},
        {[](auto& inputs) { inputs.IsMainLocation = false; }, {MainLocation}},
        {[](auto& inputs) { inputs.Facts.DaysSinceFirstSession = 1; }, {Requirements}},
        {[](auto& inputs) { inputs.IsCampaignUsed = true; }, {CampaignUnused}},
        {[](auto& inputs) { inputs.AreWritesBlocked = true; }, {WritesAllowed}},
        {[](auto& inputs) { inputs.IsConfigApplied = false; }, {ConfigApplied}},
        {[](auto& inputs) { inputs.IsContentReady = false; }, {ContentReady}},
    };
    for (const auto& [spoil, failed] : cases) {
        auto inputs = good;
        spoil(inputs);
        const auto report = CouponGates::Evaluate(*campaign, inputs);
        EXPECT_EQ(report.FailedGates, failed) << report.ToString();
        EXPECT_FALSE(report.IsDeferredByUnknownRequirement());
    }
    auto unknown = good;
    unknown.Facts.DaysSinceFirstSession = -1;
    EXPECT_TRUE(CouponGates::Evaluate(*campaign, unknown).IsDeferredByUnknownRequirement());
}

TEST(CouponGatesTest, WaitsForTheFirstCampaign) {
    const Kiln::LogSink log;
    const auto a = Make("a");
    const auto b = Make("b");
    const auto later = Make("0", 60);
    using CouponGates::SelectCampaignToCreate;
    EXPECT_EQ(SelectCampaignToCreate({}, {a}), nullptr);
    EXPECT_EQ(SelectCampaignToCreate({b}, {a}), nullptr);
    EXPECT_EQ(SelectCampaignToCreate({b}, {later}), b);
    EXPECT_EQ(SelectCampaignToCreate({later, b, a}, {}), a);
    EXPECT_TRUE(
        log.Has(Kiln::LogLevel::Warning, "[Coupon] 3 campaigns eligible at once (0, b, a); creating 'a'"));
    const auto debug = Make("debug-z", 60);
    EXPECT_EQ(SelectCampaignToCreate({a, debug}, {}), debug);
}

} // namespace Quorvel::Tillwick
