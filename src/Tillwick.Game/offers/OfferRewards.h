#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <optional>
#include <string>

// Rewards as campaigns write them, such as "addToShoeboxesX3".
namespace Quorvel::Tillwick::OfferRewards {

std::string ToText(const Reward& reward);
// Returns nothing if the text isn't a reward, or if its amount is below 1.
std::optional<Reward> TryParseReward(const std::string& text);
// The same, but only for a whole number in digits, as in "addToShoeboxesX3".
std::optional<Reward> TryParseWholeReward(const std::string& text);

} // namespace Quorvel::Tillwick::OfferRewards
