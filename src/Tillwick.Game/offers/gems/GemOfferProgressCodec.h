/*
 * Converts the saved record of a gem offer to JSON and back. The keys are shared by both
 * directions, so that FromJSON looks up what ToJSON has written.
 */
#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"

namespace Quorvel::Tillwick {

// The saved form of a GemOfferProgress.
class GemOfferProgressCodec : public ICampaignProgressCodec {
public:
    // These keys are part of players' saves: under a changed key, FromJSON wouldn't find a value
    // that was saved before.
    static constexpr const char* OfferIdKey = "offer_id";
    static constexpr const char* GemPriceKey = "gem_price";
    static constexpr const char* DiscountPercentKey = "discount_percent";
    static constexpr const char* FirstRewardIdKey = "first_reward_id";
    static constexpr const char* SecondRewardIdKey = "second_reward_id";
    static constexpr const char* StatusKey = "status";

    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& progress) override;
};

} // namespace Quorvel::Tillwick
