#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <array>
#include <string>

namespace Quorvel::Tillwick {

// The rewards of a gem offer, and their price. A reward is written like "addToShoeboxesX3".
struct GemOfferTerms {
    std::string OfferId;
    int GemPrice = 0;
    int DiscountPercent = 0; // compared with the shop's price
    std::string FirstRewardId;
    std::string SecondRewardId;

    // The terms must be valid.
    std::array<Reward, 2> Rewards() const {
        return {Reward::parseReward(FirstRewardId), Reward::parseReward(SecondRewardId)};
    }
};

} // namespace Quorvel::Tillwick
