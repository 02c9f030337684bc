#include "Tillwick.Game/offers/coupons/CouponOfferConfig.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

using CouponOfferConfigTest = Kiln::EngineTest;

static bool Accepts(const std::string& fields) {
    try {
        CouponOfferCampaignFactory().ParseCampaign(
            {.CampaignId = "a",
             .Data = Kiln::Json::Parse(R"({"offer_id": "more", "bonus_percent": 25, )" + fields + "}"),
             .StartAt = Kiln::DateTime(2030, 3, 1),
             .EndAt = Kiln::DateTime(2030, 3, 3)});
        return true;
    } catch (const Kiln::Error&) {
        return false;
    }
}

// Of two fields with the same name the last counts.
TEST_F(CouponOfferConfigTest, RefusesWhatIsWrong) {
    EXPECT_TRUE(Accepts(R"("min_remaining_seconds": 0, "requirements": [])"));
    for (const char* mistake : {R"("offer_id": "")", R"("bonus_percent": 0)", R"("bonus_percent": 12.5)",
                                R"("min_remaining_seconds": -1)",
                                R"("requirements": [{"type": "segment", "op": "=", "values": [1]}])",
                                R"("requirements": [{"type": "purchases", "op": ">", "values": [1]}])",
                                R"("requirements": [{"type": "purchases", "op": "=", "values": []}])"})
        EXPECT_FALSE(Accepts(mistake)) << mistake;
}

TEST_F(CouponOfferConfigTest, IsForWhoMeetsTheRequirements) {
    PlayerData player(0);
    player.Level.Set(7);
    const auto isMet = [&](const char* type, const char* comparison, std::vector<std::int32_t> values) {
        return OfferRequirement{type, comparison, std::move(values)}.IsMetBy(player);
    };
    EXPECT_TRUE(isMet("player_level", ">=", {7, 99}));
    EXPECT_FALSE(isMet("player_level", ">=", {8}));
    EXPECT_TRUE(isMet("player_level", "in", {1, 7}));
    EXPECT_TRUE(isMet("purchases", "=", {0}));
    EXPECT_FALSE(isMet("purchases", "!=", {0}));
    EXPECT_FALSE(isMet("days_since_first_session", "<=", {5})); // isn't known yet
    player.DaysRetained.Set(5);
    EXPECT_TRUE(isMet("days_since_first_session", "<=", {5}));
}

} // namespace Quorvel::Tillwick
