/*
 * Picks a flight by the reward's type and starts it from the given position, provided that the
 * flight's target is active. Nothing is remembered between calls.
 */
#include "Tillwick.Game/ui/hud/RewardFlight.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<RewardFlight> listed;

void RewardFlight::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<RewardFlight>(info)
        .Field("Coins", &RewardFlight::_coins)
        .Field("Seeds", &RewardFlight::_seeds)
        .Field("Gems", &RewardFlight::_gems)
        .Field("Shoeboxes", &RewardFlight::_shoeboxes)
        .Field("Time", &RewardFlight::_time);
}

void RewardFlight::FlyFrom(Kiln::Vector3 position, const Reward& reward) {
    // Caps the amount passed to the flight: 3 stays 3, while 500 becomes 8.
    constexpr int most = 8;
    const auto flight = FlightOf(reward);
    if (flight && flight->Target->IsActive())
        flight->SlerpFromHud(position, std::min(reward.IntAmount(), most));
}

Kiln::Ref<SlerpManager> RewardFlight::FlightOf(const Reward& reward) const {
    switch (reward.Type) {
    case RewardType::addToCoins:
        return _coins;
    case RewardType::addToSeeds:
        return _seeds;
    case RewardType::addToGems:
        return _gems;
    case RewardType::addToShoeboxes:
        return _shoeboxes;
    // Hours and days share one flight.
    case RewardType::addToHours:
    case RewardType::addToDays:
        return _time;
    default:
        // Other types get an empty reference, which FlyFrom takes as no flight.
        return {};
    }
}

} // namespace Quorvel::Tillwick
