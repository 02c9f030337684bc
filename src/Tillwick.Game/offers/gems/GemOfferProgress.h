#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

namespace Quorvel::Tillwick {

enum class GemOfferStatus { Active, Purchased };

// What is saved of a gem offer. Its terms are those with which it began, also when the campaign is changed
// meanwhile.
class GemOfferProgress : public CampaignProgress {
public:
    GemOfferProgress(std::string campaignId, Kiln::DateTime startUtc, Kiln::DateTime endUtc,
                     GemOfferTerms terms)
        : CampaignProgress(std::move(campaignId), startUtc, endUtc), Terms(std::move(terms)) {}

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return Status == GemOfferStatus::Purchased; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    const GemOfferTerms Terms;
    GemOfferStatus Status = GemOfferStatus::Active;
    bool IsSeen = false; // the player has had a look at it
};

class GemOfferProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& progress) override;
};

} // namespace Quorvel::Tillwick
