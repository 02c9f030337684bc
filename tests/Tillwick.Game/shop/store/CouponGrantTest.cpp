#include "Tillwick.Game/shop/store/CouponGrant.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/shop/store/IapItemConverter.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(CouponGrantTest, APackGivesOnlyThePromisedBonus) {
    const Kiln::LogSink log;
    const IAPItem pack{.BundleId = "com.quorvel.brusk.iap2", .Reward = {RewardType::addToGems, 205, {}}};
    const auto day = Kiln::ticksPerDay;
    const CouponGrant promised{"campaign", "offer", pack.BundleId, 10, 205, 226, 100 * day, 101 * day};
    const auto paid = [&](const CouponGrant& grant, std::int64_t now) {
        const auto payload = IapItemConverter::Serialize(pack, grant);
        return CouponGrant::MainRewardGems(pack, CouponGrant::Resolve(payload, pack, Kiln::DateTime(now)));
    };
    EXPECT_EQ(paid(promised, 108 * day), 226);
    EXPECT_EQ(paid(promised, 108 * day + 1), 205);
    auto edited = promised;
    edited.GrantedGems = 9999;
    EXPECT_EQ(paid(edited, 100 * day), 205);

    EXPECT_FALSE(IapItemConverter::DeserializeCouponGrant(R"({"Coupon":{"BonusPercent":10}})"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "[Purchase] Malformed coupon stamp, granting base: "));
}

} // namespace Quorvel::Tillwick
