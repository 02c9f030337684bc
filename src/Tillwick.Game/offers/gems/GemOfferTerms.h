#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <array>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// What a gem offer sells, and for how much. A reward is written like "addToShoeboxesX3".
struct GemOfferTerms {
    std::string OfferId;
    int GemPrice = 0;
    int DiscountPercent = 0; // less than in the shop
    std::string FirstRewardId;
    std::string SecondRewardId;

    // What is wrong with them, if anything.
    std::optional<std::string> FindProblem() const;
    // Of terms that are right.
    std::array<Reward, 2> Rewards() const;
};

} // namespace Quorvel::Tillwick
