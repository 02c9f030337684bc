#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <array>
#include <string>

namespace Quorvel::Tillwick {

// What a gem offer sells, and for how much. A reward is written like "addToShoeboxesX3".
struct GemOfferTerms {
    std::string OfferId;
    int GemPrice = 0;
    int DiscountPercent = 0; // less than in the shop
    std::string FirstRewardId;
    std::string SecondRewardId;

    // Of terms that are right.
    std::array<Reward, 2> Rewards() const {
        return {Reward::parseReward(FirstRewardId), Reward::parseReward(SecondRewardId)};
    }
};

} // namespace Quorvel::Tillwick
