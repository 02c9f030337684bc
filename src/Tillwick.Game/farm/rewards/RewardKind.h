#pragma once

#include "Tillwick.Game/farm/money/CurrencyType.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

namespace Quorvel::Tillwick {

// How a reward is granted: it changes a balance, has an effect that is no balance, or acts on a crop's card.
// Those without a group mean something only to whoever offers them.
enum class RewardGroup { None, Resource, Booster, Crop };

// What is known of a type of rewards.
struct RewardKind {
    RewardType Type;
    RewardGroup Group;
    CurrencyType Currency = CurrencyType::Any; // the balance, for resources

    static const RewardKind& Of(RewardType type);
};

} // namespace Quorvel::Tillwick
