/*
 * Turns the event id in the scene's arguments into a shared farm, with EventStateFactory making
 * the ones that the player doesn't have yet.
 */
#pragma once

#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/EventStateFactory.h"

namespace Quorvel::Tillwick {

// Finds or makes the farm that the scene shows.
class CurrentEventStateFactory {
public:
    CurrentEventStateFactory(const MainArguments& arguments, PlayerData& player, const EventConfigs& configs,
                             EventStateFactory& farms)
        : _arguments(arguments), _player(player), _configs(configs), _farms(farms) {}

    std::shared_ptr<EventState> Create();

private:
    // Held by reference, like the members below, so all four objects must outlive the factory; the
    // id is read again at each call.
    const MainArguments& _arguments;
    PlayerData& _player;
    const EventConfigs& _configs;
    EventStateFactory& _farms;
};

} // namespace Quorvel::Tillwick
