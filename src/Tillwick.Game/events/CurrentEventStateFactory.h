#pragma once

#include "Tillwick.Game/boot/MainArguments.h"
#include "Tillwick.Game/events/EventShopData.h"
#include "Tillwick.Game/events/EventState.h"

namespace Quorvel::Tillwick {

class PlayerData;

// The record of the farm that the scene shows. An event's farm gets one at the first visit.
class CurrentEventStateFactory {
public:
    CurrentEventStateFactory(const MainArguments& arguments, PlayerData& player, const EventConfigs& configs,
                             EventShopData::Factory& shops)
        : _arguments(arguments), _player(player), _configs(configs), _shops(shops) {}

    std::shared_ptr<EventState> Create() const;

private:
    const MainArguments& _arguments;
    PlayerData& _player;
    const EventConfigs& _configs;
    EventShopData::Factory& _shops;
};

} // namespace Quorvel::Tillwick
