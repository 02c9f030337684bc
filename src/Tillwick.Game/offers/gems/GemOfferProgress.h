#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

namespace Kiln {
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

enum class GemOfferStatus { Active, Purchased };

// What is saved of a gem offer. Its terms are those with which it began, also when the campaign is changed
// meanwhile.
class GemOfferProgress : public CampaignProgress, public GemOfferTerms {
public:
    GemOfferProgress() = default;
    GemOfferProgress(std::string campaignId, Kiln::DateTime startUtc, Kiln::DateTime endUtc,
                     GemOfferTerms terms)
        : CampaignProgress(std::move(campaignId), startUtc, endUtc), GemOfferTerms(std::move(terms)) {}

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return Status == GemOfferStatus::Purchased; }
    std::optional<std::string> TryFindInvariantBreach() const override;
    static const Kiln::JsonTable<GemOfferProgress>& JsonFields();

    GemOfferStatus Status = GemOfferStatus::Active;
    bool IsSeen = false; // the player has had a look at it
};

} // namespace Quorvel::Tillwick
