#pragma once

#include "Tillwick.Game/farm/money/CurrencyType.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

namespace Quorvel::Tillwick {

// How a reward is granted: it changes a balance, has an effect that is no balance, or acts on a crop's card.
// Those of events are never granted: they work as long as the farm's record tells that they were bought.
// Those without a group mean something only to whoever offers them.
enum class RewardGroup { None, Resource, Booster, Crop, Event };

// Who has a reward once it is granted: the player on every farm, or only the farm that is shown.
enum class RewardOwner { Player, Farm };

// What is known of a type of rewards.
struct RewardKind {
    RewardType Type;
    RewardGroup Group;
    RewardOwner Owner = RewardOwner::Player;
    CurrencyType Currency = CurrencyType::Any; // the balance, for resources

    static const RewardKind& Of(RewardType type);
};

} // namespace Quorvel::Tillwick
