#pragma once

#include "Tillwick.Game/farm/money/CurrencyType.h"
#include "Tillwick.Game/farm/money/IncomeType.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

// A reward that was granted, and what it changed.
struct RewardGiven {
    Tillwick::Reward Reward;
    IncomeType Source = IncomeType::Any;
    // The balance that changed, before and after; only for resource rewards.
    CurrencyType Currency = CurrencyType::Any;
    std::optional<BigDouble> Before;
    std::optional<BigDouble> After;
    // The crop that got the gain; only for crop rewards.
    std::string PlotName;
    std::string BundleId;
};

} // namespace Quorvel::Tillwick
