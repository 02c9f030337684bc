#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

#include "Tillwick.Game/offers/gems/GemOfferProgressCodec.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

const Kiln::DateTime start(2030, 3, 1, Kiln::DateTimeKind::Utc);
const Kiln::DateTime end(2030, 3, 4, Kiln::DateTimeKind::Utc);
const std::string saved =
    R"({"offer_id":"pack","gem_price":60,"discount_percent":33,)"
    R"("first_reward_id":"addToShoeboxesX3","second_reward_id":"addToHoursX4","status":"Purchased"})";

// Returns the offer as text again, or what is wrong with it.
std::string Read(const std::string& payload) {
    GemOfferProgressCodec codec;
    const auto json = Kiln::Json::Parse(payload);
    try {
        const auto offer = codec.FromJSON("a", start, end, &json);
        return offer->TryFindInvariantBreach().value_or(codec.ToJSON(*offer).Print());
    } catch (const Kiln::FormatError& error) {
        return error.what();
    }
}

} // namespace

TEST(GemOfferProgressTest, ReadsItsOwnFormatAndNamesMistakes) {
    EXPECT_EQ(Read(saved), saved);
    EXPECT_EQ(Read("[]"), "[GemOffer] payload of a is not an object.");
    const struct {
        const char* right;
        const char* wrong;
        const char* problem;
    } cases[] = {
        {"\"pack\"", "null", "[GemOffer] payload field 'offer_id': missing."},
        {"60", "\"60\"", "[GemOffer] payload field 'gem_price': not an integer."},
        {"60", "3000000000", "[GemOffer] payload field 'gem_price': 3000000000 is out of the int range."},
        {"Purchased", "purchased", "[GemOffer] payload field 'status': 'purchased' is not a GemOfferStatus."},
        {"60", "0", "gem price 0 is not positive"},
        {"33", "-5", "discount -5% is outside 0..100"},
        {"addToHoursX4", "addToShoeboxesX3", "both reward ids are 'addToShoeboxesX3'"},
        {"addToHoursX4", "multiplyCoinsX2",
         "second reward id 'multiplyCoinsX2' reward type multiplyCoins is not allowed"},
    };
    for (const auto& [right, wrong, problem] : cases) {
        std::string payload = saved;
        payload.replace(payload.find(right), std::string(right).size(), wrong);
        EXPECT_EQ(Read(payload), problem);
    }
}

} // namespace Quorvel::Tillwick
