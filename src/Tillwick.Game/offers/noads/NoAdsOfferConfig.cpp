#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/campaigns/WholeNumber.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

namespace Quorvel::Tillwick {

namespace {

const std::string tag = "[NoAds]";

std::string FindProblem(const NoAdsSlotConfig& package, NoAdsSlot slot) {
    constexpr int mostDays = 3650;
    const bool isLifetime = slot == NoAdsSlot::Lifetime;
    const auto kind = [](bool lifetime) { return lifetime ? "lifetime" : "timed"; };
    const auto product = NoAdsSkus::Find(package.BundleId);
    if (!product) return "bundleId '" + package.BundleId + "' is not a No Ads product in iap.txt";
    if (!NoAdsSkus::Fits(*product, slot))
        return "bundleId '" + package.BundleId + "' is a " + kind(!isLifetime) +
               " No Ads product, expected a " + kind(isLifetime) + " one";
    if (package.IsLifetime.value_or(isLifetime) != isLifetime)
        return std::string("is_lifetime must be ") + (isLifetime ? "true" : "false");
    if (package.Gems < 0) return "gems must be a whole number of at least 0";
    if (!isLifetime && (package.DurationDays < 1 || package.DurationDays > mostDays))
        return "duration_days must be a whole number in 1..3650";
    return "";
}

} // namespace

const Kiln::JsonTable<NoAdsSlotConfig>& NoAdsSlotConfig::JsonFields() {
    static const auto table = Kiln::JsonTable<NoAdsSlotConfig>()
                                  .Required("bundleId", &NoAdsSlotConfig::BundleId)
                                  .Required("gems", &NoAdsSlotConfig::Gems, WholeNumber)
                                  .Field("duration_days", &NoAdsSlotConfig::DurationDays, WholeNumber)
                                  .Field("is_lifetime", &NoAdsSlotConfig::IsLifetime);
    return table;
}

const Kiln::JsonTable<NoAdsOfferConfig>& NoAdsOfferConfig::JsonFields() {
    static const auto table = PopupFields<NoAdsOfferConfig>()
                                  .Required("offer_id", &NoAdsOfferConfig::OfferId)
                                  .Required("package1", &NoAdsOfferConfig::Package1)
                                  .Required("package2", &NoAdsOfferConfig::Package2)
                                  .Required("package3", &NoAdsOfferConfig::Lifetime);
    return table;
}

const NoAdsSlotConfig& NoAdsOfferConfig::Of(NoAdsSlot slot) const {
    return slot == NoAdsSlot::Package1 ? Package1 : slot == NoAdsSlot::Package2 ? Package2 : Lifetime;
}

void NoAdsOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, tag, std::nullopt);
}

void NoAdsOfferCampaignFactory::CheckContent(const NoAdsOfferConfig& content) const {
    const auto fail = [](const std::string& reason) {
        throw ConfigParsingException(tag + " " + reason + ".");
    };
    if (Kiln::Trim(content.OfferId).empty()) fail("offer_id is empty");
    if (SaveStringSafety::IsUnsafe(content.OfferId))
        fail("offer_id " + std::string(SaveStringSafety::UnsafeReason));
    for (const auto slot : NoAdsSlots)
        if (const auto problem = FindProblem(content.Of(slot), slot); !problem.empty())
            fail(NoAdsSlotKeys::ToKey(slot) + " " + problem);
}

} // namespace Quorvel::Tillwick
