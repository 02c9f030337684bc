/*
 * Turns No Ads packages and their slots into text and JSON and back. Both directions share ToKey,
 * so a slot is read by exactly the name it was written with.
 */
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include "Tillwick.Core/data/JSONExtracting.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

std::string NoAdsSlotKeys::ToKey(NoAdsSlot slot) {
    return slot == NoAdsSlot::Lifetime ? "lifetime" : slot == NoAdsSlot::Package1 ? "package1" : "package2";
}

std::string NoAdsSlotKeys::ToTextKey(NoAdsSlot slot) {
    // The lifetime text has an extra part in its key: "noAds.package.lifetime", but
    // "noAds.package1".
    return slot == NoAdsSlot::Lifetime ? "noAds.package.lifetime" : "noAds." + ToKey(slot);
}

std::optional<NoAdsSlot> NoAdsSlotKeys::TryParse(const std::string& key) {
    for (const auto slot : NoAdsSlots)
        if (ToKey(slot) == key) return slot;
    return std::nullopt;
}

Json NoAdsPackage::ToJSON() const {
    return Json::Object({{"Slot", NoAdsSlotKeys::ToKey(Slot)},
                         {"Days", Days},
                         {"Gems", Gems},
                         {"CampaignId", CampaignId},
                         {"OfferId", OfferId}});
}

std::optional<NoAdsPackage> NoAdsPackage::FromJSON(const Json& json) {
    using namespace JSONExtracting;
    const auto text = [&json](const char* name) { return asString(json, name, [] { return ""; }); };
    const auto amount = [&json](const char* name) {
        // Missing amounts become 0, and so do negative ones: Days -3 is read as 0.
        return std::max(0, asInt(json, name, [] { return 0; }));
    };
    const auto slot = NoAdsSlotKeys::TryParse(text("Slot"));
    // Without a known slot there is no package at all, while other missing fields just get
    // defaults.
    if (!slot) return std::nullopt;
    return NoAdsPackage{*slot, amount("Days"), amount("Gems"), text("CampaignId"), text("OfferId")};
}

} // namespace Quorvel::Tillwick
