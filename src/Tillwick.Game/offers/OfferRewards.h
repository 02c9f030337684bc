#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <optional>
#include <string>

// Rewards as campaigns write them, such as "addToShoeboxesX3".
namespace Quorvel::Tillwick::OfferRewards {

std::string ToText(const Reward& reward);
// Nothing for a text that is no reward, or one of nothing.
std::optional<Reward> TryParseReward(const std::string& text);
// The same for a whole amount, written without anything that could be left out.
std::optional<Reward> TryParseWholeReward(const std::string& text);

} // namespace Quorvel::Tillwick::OfferRewards
