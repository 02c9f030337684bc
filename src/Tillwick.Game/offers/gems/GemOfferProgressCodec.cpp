/*
 * Turns a GemOfferProgress into JSON and back. The payload holds just the terms and the status;
 * the campaign's id, start and end aren't in it and come to FromJSON as arguments. A field added
 * to one direction must be added to the other.
 */
#include "Tillwick.Game/offers/gems/GemOfferProgressCodec.h"

#include "Tillwick.Game/campaigns/progress/CampaignPayload.h"
#include "Tillwick.Game/offers/gems/GemOfferIds.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

namespace Quorvel::Tillwick {

std::string GemOfferProgressCodec::FrameworkId() const { return GemOfferIds::FrameworkId; }

std::shared_ptr<CampaignProgress> GemOfferProgressCodec::FromJSON(const std::string& campaignId,
                                                                  Kiln::DateTime startUtc,
                                                                  Kiln::DateTime endUtc,
                                                                  const Kiln::Json* payload) {
    const CampaignPayload fields(GemOfferIds::LogTag, campaignId, payload);
    fields.CheckEnd(campaignId, endUtc);
    // Filled by position, so the order must be that of the fields in GemOfferTerms. The two
    // integers are neighbours, as are the two reward ids, and swapping them would still compile.
    const GemOfferTerms terms{fields.Text(OfferIdKey), fields.Integer(GemPriceKey),
                              fields.Integer(DiscountPercentKey), fields.Text(FirstRewardIdKey),
                              fields.Text(SecondRewardIdKey)};
    auto offer = std::make_shared<GemOfferProgress>(campaignId, startUtc, endUtc, terms);
    // Set separately, because a new record starts as Active and a bought offer would otherwise be
    // on sale again. It is saved as a name, so the names in GemOfferStatus are part of the save.
    offer->Status = fields.Name<GemOfferStatus>(StatusKey);
    return offer;
}

Kiln::Json GemOfferProgressCodec::ToJSON(const CampaignProgress& progress) {
    // Raises std::bad_cast for a record of another type.
    const auto& offer = dynamic_cast<const GemOfferProgress&>(progress);
    return Kiln::Json::Object({{OfferIdKey, offer.OfferId},
                               {GemPriceKey, offer.GemPrice},
                               {DiscountPercentKey, offer.DiscountPercent},
                               {FirstRewardIdKey, offer.FirstRewardId},
                               {SecondRewardIdKey, offer.SecondRewardId},
                               {StatusKey, Kiln::EnumText(offer.Status)}});
}

} // namespace Quorvel::Tillwick
