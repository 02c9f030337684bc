/*
 * Writes rewards as campaign texts and reads them back, with a strict reading that adds its own
 * checks to the lenient one.
 */
#include "Tillwick.Game/offers/OfferRewards.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"

#include <limits>

namespace Quorvel::Tillwick::OfferRewards {

std::string ToText(const Reward& reward) {
    return Kiln::EnumText(reward.Type) + "X" + reward.Amount.ToString();
}

std::optional<Reward> TryParseReward(const std::string& text) {
    try {
        // Only a Kiln::Error counts as a text that isn't a reward. Other exceptions reach the
        // caller.
        auto reward = Reward::parseReward(text);
        if (reward.Amount > 0) return reward;
    } catch (const Kiln::Error&) {
        // The text isn't a reward.
    }
    return std::nullopt;
}

std::optional<Reward> TryParseWholeReward(const std::string& text) {
    auto reward = TryParseReward(text);
    if (!reward) return std::nullopt;
    const auto kind = Kiln::EnumText(reward->Type) + "X";
    // Behind the kind and its "X" only digits may follow, so "addToShoeboxesX2.5" fails at the
    // point. The limit of 2147483647 keeps the amount within a 32-bit integer.
    const bool isWhole = text.starts_with(kind) &&
                         text.find_first_not_of("0123456789", kind.size()) == std::string::npos &&
                         reward->Amount <= std::numeric_limits<std::int32_t>::max();
    return isWhole ? reward : std::nullopt;
}

} // namespace Quorvel::Tillwick::OfferRewards
