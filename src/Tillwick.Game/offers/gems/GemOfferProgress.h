#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

#include <memory>

namespace Quorvel::Tillwick {

struct Campaign;

enum class GemOfferStatus { Active, Purchased };

// The saved record of a gem offer. It keeps the terms with which it began, even if the campaign changes.
class GemOfferProgress : public CampaignProgress, public GemOfferTerms {
public:
    GemOfferProgress() = default;
    GemOfferProgress(std::string campaignId, Kiln::DateTime startUtc, Kiln::DateTime endUtc,
                     GemOfferTerms terms)
        : CampaignProgress(std::move(campaignId), startUtc, endUtc), GemOfferTerms(std::move(terms)) {}

    // The campaign must have a GemOfferConfig. Raises an error if its terms aren't valid.
    static std::shared_ptr<GemOfferProgress> Create(const Campaign& campaign);

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return Status == GemOfferStatus::Purchased; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    GemOfferStatus Status = GemOfferStatus::Active;
};

} // namespace Quorvel::Tillwick
