#include "Tillwick.Game/campaigns/OfferEnvelope.h"

#include "Tillwick.Game/campaigns/CampaignFactory.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(OfferEnvelopeTest, ACampaignNeedsAnIdAndAnEnd) {
    const Kiln::DateTime start(2030, 3, 1);
    const auto month = Kiln::TimeSpan::FromDays(31);
    const auto problemOf = [&](const std::string& id, Kiln::DateTime end) -> std::string {
        try {
            OfferEnvelope::Check({.CampaignId = id, .StartAt = start, .EndAt = end}, "[Test]");
            return "";
        } catch (const ConfigParsingException& error) {
            return error.what();
        }
    };
    EXPECT_EQ(problemOf("a", start + month), "");
    EXPECT_EQ(problemOf("a", start + month + Kiln::TimeSpan(1)),
              "[Test] campaign 'a': the campaign window 31.00:00:00.0000001 exceeds 31.00:00:00.");
    EXPECT_EQ(problemOf("a", start), "[Test] campaign 'a': startAt is not before endAt.");
    EXPECT_EQ(problemOf("a", Kiln::DateTime(Kiln::DateTime::maxTicks)),
              "[Test] campaign 'a': the campaign has no end time.");
    EXPECT_EQ(problemOf(" ", start + month), "[Test] campaign ' ': campaignId is empty.");
    EXPECT_NE(problemOf("a\"b", start + month), "");
}

} // namespace Quorvel::Tillwick
