#pragma once

#include "Kiln/json/Json.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// The three packages in which a game without ads is sold, as they stand side by side: two for some days, and
// one for good.
enum class NoAdsSlot { Package1, Package2, Lifetime };
inline constexpr std::array NoAdsSlots{NoAdsSlot::Package1, NoAdsSlot::Package2, NoAdsSlot::Lifetime};

namespace NoAdsSlotKeys {
// As reports and the save name it.
std::string ToKey(NoAdsSlot slot);
// The key of its text, which takes the days.
std::string ToTextKey(NoAdsSlot slot);
std::optional<NoAdsSlot> TryParse(const std::string& key);
} // namespace NoAdsSlotKeys

// What a package holds, as its campaign offers it.
struct NoAdsPackage {
    NoAdsSlot Slot = NoAdsSlot::Package1;
    std::int32_t Days = 0; // none for the one that is for good
    std::int32_t Gems = 0;
    std::string CampaignId;
    std::string OfferId;

    Kiln::Json ToJSON() const;
    static std::optional<NoAdsPackage> FromJSON(const Kiln::Json& json);

    friend bool operator==(const NoAdsPackage&, const NoAdsPackage&) = default;
};

} // namespace Quorvel::Tillwick
