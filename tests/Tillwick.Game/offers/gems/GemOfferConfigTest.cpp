#include "Tillwick.Game/offers/gems/GemOfferConfig.h"

#include "Tillwick.Game/offers/gems/GemOfferContentValidator.h"
#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

const std::string pack = R"({"offer_id": "pack", "type": "consumable", "price": 60, "discount": 33,
    "reward_type_1": "addToShoeboxesX3", "reward_type_2": "addToHoursX4",
    "requirements": [{"requirement": "player_level", "operator": "InRange", "min_value": 5, "max_value": 9}]})";

Campaign::Pointer Read(const std::string& content) {
    const auto time = [](int day) { return Kiln::DateTime(2030, 3, day, Kiln::DateTimeKind::Utc); };
    return GemOfferCampaignFactory().ParseCampaign(
        {.CampaignId = "a", .Data = Kiln::Json::Parse(content), .StartAt = time(1), .EndAt = time(4)});
}

} // namespace

TEST(GemOfferConfigTest, ReadsTheOfferAndItsRequirements) {
    const auto campaign = Read(pack);
    const auto& offer = campaign->As<GemOfferConfig>();
    EXPECT_EQ(offer.GemPrice, 60);
    EXPECT_EQ(offer.Rewards()[1], (Reward{RewardType::addToHours, 4}));
    for (const int level : {4, 5, 9, 10})
        EXPECT_EQ(ChainRequirementConfig::AreMet(offer.Requirements, level), level == 5 || level == 9)
            << level;
}

// An offer with a mistake must not be sold.
TEST(GemOfferConfigTest, RefusesInvalidCampaigns) {
    const struct {
        const char* right;
        const char* wrong;
        const char* problem;
    } cases[] = {
        {"\"pack\"", "\" \"", " offer_id is empty."},
        {"consumable", "durable", " pack: type 'durable' is not 'consumable'."},
        {"60", "60.0", " pack: price is Float, expected an integer."},
        {"60", "\"60\"", " pack: price is String, expected an integer."},
        {"60", "0", " pack: price 0 is not positive."},
        {"33", "101", " pack: discount 101 is outside 0..100."},
        {"addToShoeboxesX3", "addToHoursX3",
         " pack: reward_type_1 and reward_type_2 share reward type addToHours."},
        {"addToShoeboxesX3", "multiplyCoinsX2",
         " pack: reward_type_1 'multiplyCoinsX2' reward type multiplyCoins is not allowed."},
        {"\"min_value\": 5", "\"min_value\": 10",
         " pack: unsupported requirement (index 0: player_level InRange [10, 9])."},
        {"\"min_value\": 5, ", "", " pack: unsupported requirement (index 0: min_value must be an integer)."},
        {"\"min_value\": 5", "\"min_value\": 3000000000",
         " pack: unsupported requirement (index 0: min_value must be an integer)."},
        {"\"player_level\"", "null",
         " pack: unsupported requirement (every item must be an object with requirement and operator)."},
        {"[{\"requirement\": \"player_level\", \"operator\": \"InRange\", \"min_value\": 5, \"max_value\": "
         "9}]",
         "{}", " pack: unsupported requirement (requirements is Object, expected an array)."},
    };
    for (const auto& [right, wrong, problem] : cases) {
        std::string content = pack;
        content.replace(content.find(right), std::string(right).size(), wrong);
        try {
            Read(content);
            ADD_FAILURE() << content;
        } catch (const ConfigParsingException& error) {
            EXPECT_EQ(error.what(), std::string("[GemOffer]") + problem);
        }
    }
}

TEST(GemOfferConfigTest, AcceptsOnlyWholeAmounts) {
    using GemOfferContentValidator::FindRewardIdViolation;
    for (const std::string amount : {"X1", "X03", "X123456789", "X2147483647"})
        EXPECT_EQ(FindRewardIdViolation("addToCoins" + amount), std::nullopt) << amount;
    for (const std::string amount :
         {"X0", "X-5", "X+5", "X 5", "5", "X", "X5XCarrots", "X1.5", "X1E3", "X2147483648", "X99999999999"})
        EXPECT_TRUE(FindRewardIdViolation("addToCoins" + amount)) << amount;
    EXPECT_TRUE(FindRewardIdViolation("1X5")); // types have names, not numbers
}

} // namespace Quorvel::Tillwick
