#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

#include <memory>

namespace Quorvel::Tillwick {

struct Campaign;

enum class GemOfferStatus { Active, Purchased };

// What is saved of a gem offer. Its terms are those with which it began, also when the campaign is changed
// meanwhile.
class GemOfferProgress : public CampaignProgress, public GemOfferTerms {
public:
    GemOfferProgress() = default;
    GemOfferProgress(std::string campaignId, Kiln::DateTime startUtc, Kiln::DateTime endUtc,
                     GemOfferTerms terms)
        : CampaignProgress(std::move(campaignId), startUtc, endUtc), GemOfferTerms(std::move(terms)) {}

    // Of a campaign with a GemOfferConfig. Raises an error for one that can't be kept.
    static std::shared_ptr<GemOfferProgress> Create(const Campaign& campaign);

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return Status == GemOfferStatus::Purchased; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    GemOfferStatus Status = GemOfferStatus::Active;
};

} // namespace Quorvel::Tillwick
