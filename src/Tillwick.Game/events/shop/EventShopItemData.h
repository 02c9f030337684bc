#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// An item that an event's shop sells for gems. Its times count from the player's first visit. An end of 0 or
// less means the event's end.
struct EventShopItemData {
    std::string ID;
    std::string Type;
    std::string LocKey;
    std::int64_t StartTimeSeconds = 0;
    std::int64_t EndTimeSeconds = -1;
    std::int32_t Price = 0;
    std::int32_t Inventory = -1; // how often it can be bought; negative for no limit
    std::vector<Reward> Rewards;
};

} // namespace Quorvel::Tillwick
