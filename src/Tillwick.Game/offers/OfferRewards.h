#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <optional>
#include <string>

// Rewards as campaigns write them: a whole amount of something, such as "addToShoeboxesX3".
namespace Quorvel::Tillwick::OfferRewards {

std::string ToText(const Reward& reward);
// Nothing for a text that would be written differently, or can't be read at all.
std::optional<Reward> TryParseReward(const std::string& text);

} // namespace Quorvel::Tillwick::OfferRewards
