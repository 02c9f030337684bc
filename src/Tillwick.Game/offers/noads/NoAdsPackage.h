#pragma once

#include "Kiln/json/Json.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// The three No Ads packages, in the order in which they are shown: two for some days, and one for good.
enum class NoAdsSlot { Package1, Package2, Lifetime };
inline constexpr std::array NoAdsSlots{NoAdsSlot::Package1, NoAdsSlot::Package2, NoAdsSlot::Lifetime};

namespace NoAdsSlotKeys {
// Returns the slot's name in reports and in the save.
std::string ToKey(NoAdsSlot slot);
// Returns the key of the slot's text, which is formatted with the number of days.
std::string ToTextKey(NoAdsSlot slot);
std::optional<NoAdsSlot> TryParse(const std::string& key);
} // namespace NoAdsSlotKeys

// The contents of a package, as its campaign offers them.
struct NoAdsPackage {
    NoAdsSlot Slot = NoAdsSlot::Package1;
    std::int32_t Days = 0; // 0 for the lifetime package
    std::int32_t Gems = 0;
    std::string CampaignId;
    std::string OfferId;

    Kiln::Json ToJSON() const;
    static std::optional<NoAdsPackage> FromJSON(const Kiln::Json& json);

    friend bool operator==(const NoAdsPackage&, const NoAdsPackage&) = default;
};

} // namespace Quorvel::Tillwick
