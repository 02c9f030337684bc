/*
 * Keeps one farm per event id in the player's data and makes it on first request.
 */
#include "Tillwick.Game/farm/EventStateFactory.h"

#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

std::shared_ptr<EventState> EventStateFactory::Create(const std::shared_ptr<const EventConfig>& config) {
    if (const auto* farm = _player.EventStates.Find(config->ID)) return *farm;
    auto farm = std::make_shared<EventState>(config);
    _shops.Create(config->ID)->AddDefaultPruchaseStates(farm->Purchases);
    // Stored only after its purchases are filled in, so an exception there leaves no unfinished
    // farm in the player's data.
    _player.EventStates.Set(config->ID, farm);
    return farm;
}

} // namespace Quorvel::Tillwick
