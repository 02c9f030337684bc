/*
 * Reads the JSON of a No Ads campaign and turns down content that can't be sold. ParseConfig first
 * runs the checks on the raw JSON, from the whole content down to each package and its product,
 * and throws at the first mistake. If there is none, the base class parses the content with the
 * JsonFields tables. The checks and the tables share KeyOf, so both look for a package under the
 * same key.
 */
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"

#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"

namespace Quorvel::Tillwick {

using Kiln::Format;
using Kiln::Json;

// One table serves all three packages, so duration_days has to be optional here.
// FindPackageViolation demands it for the timed ones.
const Kiln::JsonTable<NoAdsSlotConfig>& NoAdsSlotConfig::JsonFields() {
    static const auto table = Kiln::JsonTable<NoAdsSlotConfig>()
                                  .Required("bundleId", &NoAdsSlotConfig::BundleId)
                                  .Required("gems", &NoAdsSlotConfig::Gems)
                                  .Optional("duration_days", &NoAdsSlotConfig::DurationDays);
    return table;
}

const Kiln::JsonTable<NoAdsOfferConfig>& NoAdsOfferConfig::JsonFields() {
    static const auto table = PopupFields<NoAdsOfferConfig>()
                                  .Required("offer_id", &NoAdsOfferConfig::OfferId)
                                  .Required(KeyOf(NoAdsSlot::Package1), &NoAdsOfferConfig::Package1)
                                  .Required(KeyOf(NoAdsSlot::Package2), &NoAdsOfferConfig::Package2)
                                  .Required(KeyOf(NoAdsSlot::Lifetime), &NoAdsOfferConfig::Lifetime);
    return table;
}

// Campaigns call the lifetime package "package3", while ToKey gives the key used elsewhere, such
// as in the entitlement's status. Mixing them up would make the lifetime package seem to be
// missing.
std::string NoAdsOfferConfig::KeyOf(NoAdsSlot slot) {
    return slot == NoAdsSlot::Lifetime ? "package3" : NoAdsSlotKeys::ToKey(slot);
}

const NoAdsSlotConfig& NoAdsOfferConfig::Of(NoAdsSlot slot) const {
    return slot == NoAdsSlot::Package1 ? Package1 : slot == NoAdsSlot::Package2 ? Package2 : Lifetime;
}

// Checks of a campaign. They return the first mistake, or an empty text.

static std::string KindOf(const Json* json) { return json ? json->KindName() : "missing"; }

// A bundleId of blanks counts as empty, but the lookup takes the id as it is written, without
// trimming it.
static std::string FindProductViolation(const Json* bundleId, bool isLifetime) {
    if (!bundleId || !bundleId->Is(Json::Kind::String))
        return Format("bundleId is {0}, expected a string", KindOf(bundleId));
    const auto& id = bundleId->Text();
    if (Kiln::Trim(id).empty()) return "bundleId is empty";
    const auto product = NoAdsSkus::TryGetProductByBundleId(id);
    if (!product) return Format("bundleId '{0}' is not a No Ads product in iap.txt", id);
    const auto kind = [](bool lifetime) { return lifetime ? "lifetime" : "timed"; };
    if (NoAdsSkus::IsLifetime(*product) == isLifetime) return "";
    // The kinds differ here, so the product is of the opposite kind. A timed product under
    // "package3" gives "is a timed No Ads product, expected a lifetime one".
    return Format("bundleId '{0}' is a {1} No Ads product, expected a {2} one", id, kind(!isLifetime),
                  kind(isLifetime));
}

// Both limits are allowed. A key that isn't there comes in as null and fails, so callers needn't
// check for it first.
static bool IsWhole(const Json* json, std::int64_t least, std::int64_t most) {
    return json && json->Is(Json::Kind::Integer) && json->Integer() >= least && json->Integer() <= most;
}

static std::string FindPackageViolation(const Json* package, bool isLifetime) {
    // Gems are kept in 32 bits, so a larger number must be stopped before it is parsed.
    constexpr auto mostGems = std::numeric_limits<std::int32_t>::max();
    constexpr auto mostDays = NoAdsSlotConfig::MaxDurationDays;
    if (!package || package->Is(Json::Kind::Null)) return "is missing";
    if (!package->Is(Json::Kind::Object)) return Format("is {0}, expected an object", package->KindName());
    // This key may be left out or null. It isn't in the JSON table: it just has to agree with the
    // place of the package, which alone decides what is a lifetime package.
    const auto* lifetime = package->Find("is_lifetime");
    if (lifetime && !lifetime->Is(Json::Kind::Null)) {
        if (!lifetime->Is(Json::Kind::Boolean))
            return Format("is_lifetime is {0}, expected a boolean", lifetime->KindName());
        if (lifetime->Boolean() != isLifetime)
            return std::string("is_lifetime must be ") + (isLifetime ? "true" : "false");
    }
    if (auto problem = FindProductViolation(package->Find("bundleId"), isLifetime); !problem.empty())
        return problem;
    if (!IsWhole(package->Find("gems"), 0, mostGems)) return "gems must be a whole number of at least 0";
    // A timed package of 3650 days passes; 0 or 3651 doesn't. For the lifetime package the number
    // isn't checked, since Grant doesn't use its days.
    if (!isLifetime && !IsWhole(package->Find("duration_days"), 1, mostDays))
        return Format("duration_days must be a whole number in 1..{0}", mostDays);
    return "";
}

static std::string FindViolation(const Json& data) {
    if (!data.Is(Json::Kind::Object)) return Format("content is {0}, expected an object", data.KindName());
    const auto* id = data.Find("offer_id");
    if (id && !id->Is(Json::Kind::String))
        return Format("offer_id is {0}, expected a string", id->KindName());
    // A missing offer_id is checked as an empty text.
    if (const auto problem = OfferEnvelope::FindIdViolation(id ? id->Text() : ""))
        return "offer_id " + *problem;
    const auto* popup = data.Find("popup_id");
    if (popup && !popup->Is(Json::Kind::String) && !popup->Is(Json::Kind::Null))
        return Format("popup_id is {0}, expected a string", popup->KindName());
    for (const auto slot : NoAdsSlots) {
        const auto key = NoAdsOfferConfig::KeyOf(slot);
        const auto problem = FindPackageViolation(data.Find(key), slot == NoAdsSlot::Lifetime);
        // The key goes in front, so a negative number of gems in the lifetime package ends up as
        // "[NoAds] package3 gems must be a whole number of at least 0."
        if (!problem.empty()) return key + " " + problem;
    }
    return "";
}

void NoAdsOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, "[NoAds]", std::nullopt);
}

std::shared_ptr<const NoAdsOfferConfig>
NoAdsOfferCampaignFactory::ParseConfig(const Json& data, const std::string& contentInstanceId) const {
    const auto problem = FindViolation(data);
    if (!problem.empty()) throw ConfigParsingException("[NoAds] " + problem + ".");
    return CampaignFactory::ParseConfig(data, contentInstanceId);
}

} // namespace Quorvel::Tillwick
