#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

std::string GemOfferProgress::FrameworkId() const { return GemOfferConfig::FrameworkId; }

std::optional<std::string> GemOfferProgress::TryFindInvariantBreach() const {
    if (StartUtc >= EndUtc)
        return "start " + StartUtc.ToString("o") + " is not before end " + EndUtc.ToString("o");
    return Terms.FindProblem();
}

std::string GemOfferProgressCodec::FrameworkId() const { return GemOfferConfig::FrameworkId; }

std::shared_ptr<CampaignProgress> GemOfferProgressCodec::FromJSON(const std::string& campaignId,
                                                                  Kiln::DateTime startUtc,
                                                                  Kiln::DateTime endUtc,
                                                                  const Json* payload) {
    const auto field = [&](const std::string& key) -> const Json& {
        const auto* value = payload ? payload->Find(key) : nullptr;
        if (!value) throw Kiln::FormatError("[GemOffer] payload field '" + key + "': missing.");
        return *value;
    };
    const auto number = [&](const char* key) { return Kiln::FromJson<int>(field(key)); };
    auto progress = std::make_shared<GemOfferProgress>(
        campaignId, startUtc, endUtc,
        GemOfferTerms{field("offer_id").Text(), number("gem_price"), number("discount_percent"),
                      field("first_reward_id").Text(), field("second_reward_id").Text()});
    progress->Status = Kiln::ParseEnum<GemOfferStatus>(field("status").Text());
    progress->IsSeen = payload->Has("seen"); // older saves lack it
    return progress;
}

Json GemOfferProgressCodec::ToJSON(const CampaignProgress& progress) {
    const auto& offer = dynamic_cast<const GemOfferProgress&>(progress);
    Json json(Json::Kind::Object);
    json.Add("offer_id", offer.Terms.OfferId);
    json.Add("gem_price", offer.Terms.GemPrice);
    json.Add("discount_percent", offer.Terms.DiscountPercent);
    json.Add("first_reward_id", offer.Terms.FirstRewardId);
    json.Add("second_reward_id", offer.Terms.SecondRewardId);
    json.Add("status", Kiln::EnumText(offer.Status));
    if (offer.IsSeen) json.Add("seen", true);
    return json;
}

} // namespace Quorvel::Tillwick
