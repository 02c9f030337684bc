/*
 * Looks for the farm in the player's data first, so the event's config is needed only when a farm
 * has to be made.
 */
#include "Tillwick.Game/farm/CurrentEventStateFactory.h"

#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

std::shared_ptr<EventState> CurrentEventStateFactory::Create() {
    const auto& id = _arguments.EventID;
    if (const auto* farm = _player.EventStates.Find(id)) return *farm;
    const auto event = FindEvent(_configs, id);
    // An unknown id ends here, so callers don't get a null farm.
    if (!event) throw Kiln::KeyError("There is no event \"" + id + "\".");
    return _farms.Create(event);
}

} // namespace Quorvel::Tillwick
