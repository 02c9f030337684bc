#include "Tillwick.Game/offers/gems/GemOfferConfig.h"

#include "Tillwick.Game/campaigns/OfferEnvelope.h"

namespace Quorvel::Tillwick {

static const std::string tag = "[GemOffer]";

const Kiln::JsonTable<GemOfferConfig>& GemOfferConfig::JsonFields() {
    static const auto table = PopupFields<GemOfferConfig>()
                                  .Required("offer_id", &GemOfferConfig::OfferId)
                                  .Required("type", &GemOfferConfig::Type)
                                  .Required("price", &GemOfferConfig::GemPrice)
                                  .Required("discount", &GemOfferConfig::DiscountPercent)
                                  .Required("reward_type_1", &GemOfferConfig::FirstRewardId)
                                  .Required("reward_type_2", &GemOfferConfig::SecondRewardId)
                                  .Field("requirements", &GemOfferConfig::Requirements);
    return table;
}

// A price that isn't a whole number is a mistake, and not to be rounded.
void GemOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, tag);
    for (const std::string key : {"price", "discount"}) {
        const auto* number = event.Data.Find(key);
        if (number && !number->Is(Kiln::Json::Kind::Integer))
            throw ConfigParsingException(tag + " " + key + " is " + number->KindName() +
                                         ", expected an integer.");
    }
}

void GemOfferCampaignFactory::CheckContent(const GemOfferConfig& content) const {
    auto problem = content.FindProblem();
    if (!problem && content.Type != "consumable") problem = "type '" + content.Type + "' is not 'consumable'";
    if (!problem) problem = ChainRequirementConfig::FindProblem(content.Requirements);
    if (problem) throw ConfigParsingException(tag + " " + content.OfferId + ": " + *problem + ".");
}

} // namespace Quorvel::Tillwick
