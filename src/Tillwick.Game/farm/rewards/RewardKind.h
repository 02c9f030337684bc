#pragma once

#include "Tillwick.Game/farm/money/CurrencyType.h"
#include "Tillwick.Game/farm/rewards/RewardType.h"

namespace Quorvel::Tillwick {

// How a reward is granted: it changes a balance, has another effect, or acts on a crop's card. Event rewards
// are never granted: they work as long as the farm's save says that they were bought. Rewards of the group
// None only mean something to the code that offers them.
enum class RewardGroup { None, Resource, Booster, Crop, Event };

// Who gets a granted reward: the player, or only the shown farm.
enum class RewardOwner { Player, Farm };

// How rewards of one type are granted, and to whom.
struct RewardKind {
    RewardType Type;
    RewardGroup Group;
    RewardOwner Owner = RewardOwner::Player;
    CurrencyType Currency = CurrencyType::Any; // the balance that changes, for resources

    static const RewardKind& Of(RewardType type);
};

} // namespace Quorvel::Tillwick
