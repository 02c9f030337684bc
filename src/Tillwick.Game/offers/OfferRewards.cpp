#include "Tillwick.Game/offers/OfferRewards.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"

namespace Quorvel::Tillwick::OfferRewards {

std::string ToText(const Reward& reward) {
    return Kiln::EnumText(reward.Type) + "X" + std::to_string(reward.IntAmount());
}

std::optional<Reward> TryParseReward(const std::string& text) {
    try {
        auto reward = Reward::parseReward(text);
        if (reward.IntAmount() >= 1 && text == ToText(reward)) return reward;
    } catch (const Kiln::Error&) {
        // It is no reward.
    }
    return std::nullopt;
}

} // namespace Quorvel::Tillwick::OfferRewards
