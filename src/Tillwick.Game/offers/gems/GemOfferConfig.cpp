/*
 * Reads gem offer campaigns from JSON and refuses faulty ones. JsonFields ties keys to members,
 * and ParseConfig lets the base class fill the object before it runs its own checks on both the
 * raw data and the result. The first problem found is thrown as a ConfigParsingException.
 */
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"

#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/gems/GemOfferContentValidator.h"

namespace Quorvel::Tillwick {

const Kiln::JsonTable<GemOfferConfig>& GemOfferConfig::JsonFields() {
    // Built at the first call and shared by later ones.
    static const auto table = PopupFields<GemOfferConfig>()
                                  .Required("offer_id", &GemOfferConfig::OfferId)
                                  .Required("type", &GemOfferConfig::Type)
                                  .Required("price", &GemOfferConfig::GemPrice)
                                  .Required("discount", &GemOfferConfig::DiscountPercent)
                                  .Required("reward_type_1", &GemOfferConfig::FirstRewardId)
                                  .Required("reward_type_2", &GemOfferConfig::SecondRewardId)
                                  .Optional("requirements", &GemOfferConfig::Requirements);
    return table;
}

void GemOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, GemOfferIds::LogTag);
}

// Numbers that aren't whole are mistakes, and must not be rounded.
static std::optional<std::string> FindNumberViolation(const Kiln::Json& data) {
    for (const std::string key : {"price", "discount"}) {
        // Dereferenced without a check because both keys are required in JsonFields, so this must
        // run after the base class has parsed the data.
        const auto& number = *data.Find(key);
        if (!number.Is(Kiln::Json::Kind::Integer))
            return key + " is " + number.KindName() + ", expected an integer";
    }
    return std::nullopt;
}

std::shared_ptr<const GemOfferConfig>
GemOfferCampaignFactory::ParseConfig(const Kiln::Json& data, const std::string& contentInstanceId) const {
    using namespace GemOfferContentValidator;
    const auto content = CampaignFactory::ParseConfig(data, contentInstanceId);
    // The id is checked on its own first, because the later message quotes it to say which offer
    // is wrong.
    if (const auto problem = FindOfferIdViolation(content->OfferId))
        throw ConfigParsingException("[GemOffer] " + *problem + ".");

    // Looks at the raw JSON, since the parsed members are numbers already and no longer show how
    // they were written. Each further check runs only while no problem is known.
    auto problem = FindNumberViolation(data);
    if (!problem) problem = ChainRequirementConfig::FindRequirementViolation(data.Find("requirements"));
    if (!problem) problem = FindViolation(*content);
    if (problem) throw ConfigParsingException("[GemOffer] " + content->OfferId + ": " + *problem + ".");
    return content;
}

} // namespace Quorvel::Tillwick
