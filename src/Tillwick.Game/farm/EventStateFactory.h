#pragma once

#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Returns the player's farm of an event, or makes a new one. Farms that the player has never seen or used
// aren't saved.
class EventStateFactory {
public:
    EventStateFactory(PlayerData& player, EventShopData::Factory& shops) : _player(player), _shops(shops) {}

    std::shared_ptr<EventState> Create(const std::shared_ptr<const EventConfig>& config);

private:
    PlayerData& _player;
    EventShopData::Factory& _shops;
};

} // namespace Quorvel::Tillwick
