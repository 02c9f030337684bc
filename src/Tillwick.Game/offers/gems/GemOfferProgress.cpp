/*
 * Builds the saved record of a gem offer and checks its contents. Create copies the campaign's id,
 * times and terms into a new record, and returns it only if TryFindInvariantBreach finds nothing.
 * The check reads the record itself and needs no campaign.
 */
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferContentValidator.h"

namespace Quorvel::Tillwick {

using Kiln::Format;

std::shared_ptr<GemOfferProgress> GemOfferProgress::Create(const Campaign& campaign) {
    auto offer = std::make_shared<GemOfferProgress>(campaign.CampaignId, campaign.StartTimeUtc,
                                                    campaign.EndTimeUtc, campaign.As<GemOfferConfig>());
    if (const auto breach = offer->TryFindInvariantBreach())
        throw Kiln::ArgumentError("[GemOffer] campaign " + campaign.CampaignId +
                                  " cannot be recorded: " + *breach + ".");
    return offer;
}

std::string GemOfferProgress::FrameworkId() const { return GemOfferIds::FrameworkId; }

// Returns the first breach, worded as the end of the message in Create, or nullopt if there is
// none.
std::optional<std::string> GemOfferProgress::TryFindInvariantBreach() const {
    using namespace GemOfferContentValidator;
    if (CampaignId.empty()) return "campaign id is empty";
    if (OfferId.empty()) return "offer id is empty";
    if (GemPrice < 1) return Format("gem price {0} is not positive", GemPrice);
    if (DiscountPercent < MinDiscountPercent || DiscountPercent > MaxDiscountPercent)
        return Format("discount {0}% is outside 0..100", DiscountPercent);
    if (FirstRewardId.empty() || SecondRewardId.empty()) return "a reward id is empty";
    // Compares the whole ids: addToCoinsX5 twice is a breach, while addToCoinsX5 and addToCoinsX10
    // count as different here.
    if (FirstRewardId == SecondRewardId) return "both reward ids are '" + FirstRewardId + "'";
    if (const auto problem = FindRewardIdViolation(FirstRewardId)) return "first reward id " + *problem;
    if (const auto problem = FindRewardIdViolation(SecondRewardId)) return "second reward id " + *problem;
    // A default DateTime stands for a missing one. Both times are checked before their order, so
    // that the message names the one that is missing.
    if (StartUtc == Kiln::DateTime()) return "start is missing";
    if (EndUtc == Kiln::DateTime()) return "end is missing";
    // Equal times are refused too, since such an offer would have no time to run.
    if (StartUtc >= EndUtc)
        return "start " + StartUtc.ToString("o") + " is not before end " + EndUtc.ToString("o");
    return std::nullopt;
}

} // namespace Quorvel::Tillwick
