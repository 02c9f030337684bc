#pragma once

#include "Tillwick.Game/farm/money/IncomeType.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>

namespace Quorvel::Tillwick {

// The request to grant one reward.
struct GiveRewardPayload {
    Tillwick::Reward Reward;
    Tillwick::IncomeType IncomeType = Tillwick::IncomeType::Any;
    // The crop that a crop reward acts on; empty for others.
    std::string CropName = "";
    // The product that the reward is part of, if any.
    std::string BundleId = "";
};

} // namespace Quorvel::Tillwick
