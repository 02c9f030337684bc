#include "Tillwick.Game/offers/gems/GemOfferProgress.h"

#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"

namespace Quorvel::Tillwick {

std::string GemOfferProgress::FrameworkId() const { return GemOfferConfig::FrameworkId; }

std::optional<std::string> GemOfferProgress::TryFindInvariantBreach() const {
    if (StartUtc >= EndUtc)
        return "start " + StartUtc.ToString("o") + " is not before end " + EndUtc.ToString("o");
    return FindProblem();
}

const Kiln::JsonTable<GemOfferProgress>& GemOfferProgress::JsonFields() {
    using Offer = GemOfferProgress;
    static const auto table = Kiln::JsonTable<Offer>()
                                  .Required("offer_id", &Offer::OfferId)
                                  .Required("gem_price", &Offer::GemPrice)
                                  .Required("discount_percent", &Offer::DiscountPercent)
                                  .Required("first_reward_id", &Offer::FirstRewardId)
                                  .Required("second_reward_id", &Offer::SecondRewardId)
                                  .RequiredName("status", &Offer::Status)
                                  .Field("seen", &Offer::IsSeen);
    return table;
}

} // namespace Quorvel::Tillwick
