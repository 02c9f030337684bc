#include "Tillwick.Game/offers/OfferRewards.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"

namespace Quorvel::Tillwick::OfferRewards {

std::string ToText(const Reward& reward) {
    return Kiln::EnumText(reward.Type) + "X" + reward.Amount.ToString();
}

std::optional<Reward> TryParseReward(const std::string& text) {
    try {
        auto reward = Reward::parseReward(text);
        if (reward.Amount > 0) return reward;
    } catch (const Kiln::Error&) {
        // It is no reward.
    }
    return std::nullopt;
}

std::optional<Reward> TryParseWholeReward(const std::string& text) {
    auto reward = TryParseReward(text);
    const bool isWhole =
        reward && text == Kiln::EnumText(reward->Type) + "X" + std::to_string(reward->IntAmount());
    return isWhole ? reward : std::nullopt;
}

} // namespace Quorvel::Tillwick::OfferRewards
