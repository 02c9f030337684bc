/*
 * Checks how campaign JSON is turned into cards and which mistakes are refused. A valid campaign,
 * parcel, is put together from Step texts; one test reads it as it is, the other plants one
 * mistake at a time and compares the message of the exception. Both go through ParseCampaign,
 * which depends on the iap table shipped by the fixture.
 */
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferCampaignFactory.h"

#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

// price is raw JSON that starts with the quoted currency, so further fields can follow it, such as
// an amount or an iap_id. reward is a bare id and gets its quotes here.
std::string Step(const std::string& price, const std::string& reward) {
    return R"({"currency_config": {"currency": )" + price +
           R"(}, "rewards": [{"reward_amount": 1, "reward_id": ")" + reward +
           R"(", "reward_delivery_location": "Main"}]})";
}

const std::string parcel =
    R"({"offer_id": "parcel", "step_data": [)" + Step("\"FREE\", \"amount\": 9", "addToGemsX3") + ", " +
    Step("\"AD\"", "addToHoursX1") + ", " + Step("\"GEMS\", \"amount\": 25", "addToShoeboxesX2") + ", " +
    Step("\"IAP\", \"iap_id\": \"chain_offer_1\"", "addToCoinsX2500000000") + "]}";

Campaign::Pointer Read(const std::string& content) {
    const auto time = [](int day) { return Kiln::DateTime(2030, 3, day, Kiln::DateTimeKind::Utc); };
    return ChainOfferCampaignFactory().ParseCampaign(
        {.CampaignId = "a", .Data = Kiln::Json::Parse(content), .StartAt = time(1), .EndAt = time(4)});
}

} // namespace

class ChainOfferCampaignFactoryTest : public testing::Test {
protected:
    ChainOfferCampaignFactoryTest() {
        // The one row shipped here, so chain_offer_2 in the cases below has nothing to find.
        tables.Ship(
            "iap",
            "Id\tStore\tKind\tName\tReward\t1\t2\t3\t4\tSale\tOld\tPrice\n"
            "chain_offer_1\tstore\tconsumable\tName\taddToGemsX1\tnoneX1\tnoneX1\tnoneX1\tnoneX1\t\t\t1\n");
    }
    const TestTables tables;
};

TEST_F(ChainOfferCampaignFactoryTest, ReadsTheRewardAndPriceOfEachCard) {
    const auto cards = ChainOfferProgress::CardsOf(*Read(parcel));
    ASSERT_EQ(cards.size(), 4U);
    EXPECT_EQ(cards[0].GemPrice, 0); // the amount of a free card is ignored
    EXPECT_EQ(cards[1].Acquisition, ChainAcquisition::Ad);
    EXPECT_EQ(cards[1].Reward, (Reward{RewardType::addToHours, 1}));
    EXPECT_EQ(cards[2].GemPrice, 25);
    EXPECT_EQ(cards[3].IapBundleId, "chain_offer_1");
    // The id ends in X2500000000, more than a 32-bit int can hold.
    EXPECT_EQ(cards[3].Reward, (Reward{RewardType::addToCoins, 2.5e9}));
}

// Players must never see a campaign with a mistake.
TEST_F(ChainOfferCampaignFactoryTest, RefusesInvalidCampaigns) {
    // Each case swaps one piece of parcel for a faulty one. The second cuts everything from the
    // first ", {", which is where step 1 begins, and so leaves a single step.
    const struct {
        std::string right;
        std::string wrong;
        const char* problem;
    } cases[] = {
        {"\"parcel\"", "\" \"", " offer_id is empty."},
        {parcel.substr(parcel.find(", {")), "]}", " parcel: a chain needs at least 2 steps, got 1."},
        {"\"FREE\"", "\"INVALID\"", " parcel step 0: unsupported currency INVALID."},
        {"25", "0", " parcel step 2: a GEMS step needs a positive amount."},
        {", \"amount\": 25", "", " parcel step 2: a GEMS step needs a positive amount."},
        {", \"iap_id\": \"chain_offer_1\"", "", " parcel step 3: an IAP step needs iap_id."},
        {"chain_offer_1", "iap1",
         " parcel step 3: iap_id 'iap1' is not a chain row (expected prefix chain_offer_)."},
        {"chain_offer_1", "chain_offer_2", " parcel step 3: iap_id chain_offer_2 has no catalog row."},
        {Step("\"GEMS\", \"amount\": 25", "addToShoeboxesX2"),
         Step("\"IAP\", \"iap_id\": \"chain_offer_1\"", "addToGemsX2"),
         " parcel step 3: iap_id chain_offer_1 repeats the previous step's row."},
        {"addToGemsX3", "addToGemsX0", " parcel step 0: reward_id addToGemsX0 is not a reward."},
        {"addToGemsX3", "multiplyCoinsX2",
         " parcel step 0: reward_id multiplyCoinsX2 is not allowed on a FREE step."},
        {"\"step_data\"",
         R"("requirements": [{"requirement": "player_level", "operator": "InRange"}], "step_data")",
         " parcel: unsupported requirement (index 0: min_value must be an integer)."},
        {"\"step_data\"", R"("requirements": {}, "step_data")",
         " parcel: unsupported requirement (requirements is Object, expected an array)."},
    };
    for (const auto& [right, wrong, problem] : cases) {
        std::string content = parcel;
        // Replaces the first match only. "25" also occurs in X2500000000, but the amount of the
        // GEMS step comes earlier.
        content.replace(content.find(right), right.size(), wrong);
        try {
            Read(content);
            // Reached when Read threw nothing; the content shows which case it was.
            ADD_FAILURE() << content;
        } catch (const ConfigParsingException& error) {
            // Compared in full, so the step index and the wording are part of what is checked.
            EXPECT_EQ(error.what(), std::string("[ChainOffer]") + problem);
        }
    }
}

} // namespace Quorvel::Tillwick
