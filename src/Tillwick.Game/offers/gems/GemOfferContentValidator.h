#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

struct GemOfferConfig;

// Checks gem offers. Each function returns the first mistake, or nothing.
namespace GemOfferContentValidator {

inline constexpr int MinDiscountPercent = 0;
inline constexpr int MaxDiscountPercent = 100;

std::optional<std::string> FindViolation(const GemOfferConfig& content);
std::optional<std::string> FindOfferIdViolation(const std::string& offerId);
// The id must name a whole amount of a reward that gem offers may give, such as "addToShoeboxesX3".
std::optional<std::string> FindRewardIdViolation(const std::string& rewardId);

} // namespace GemOfferContentValidator

// The rewards that gem offers may give.
struct GemOfferRewardWhitelist {
    static bool Contains(RewardType type);
};

} // namespace Quorvel::Tillwick
