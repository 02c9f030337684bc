/*
 * Derives an event's id from its date and type, holds the one shared event for the main farm, and
 * looks events up by id.
 */
#include "Tillwick.Game/config/EventConfig.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Game/config/MainArguments.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// ID is declared before Type, so it is built from type before the last initializer moves that
// string away. Reordering the fields would break this.
EventConfig::EventConfig(std::string type, std::string location, Kiln::DateTime startDate, int lengthInHours,
                         int teasingInHours, int harvestRequirement)
    : HarvestRequirement(harvestRequirement),
      ID(type == MainArguments::DEFAULT_ID ? type : startDate.ToString("yyyy-MM-dd") + "|" + type),
      LengthInHours(lengthInHours), Location(std::move(location)), StartDate(startDate),
      TeasingInHours(teasingInHours), Type(std::move(type)) {}

const std::shared_ptr<EventConfig>& EventConfig::MAIN_CONFIG() {
    // 100000 hours are about 11 years, counted from the local time of the first call.
    static const auto config =
        std::make_shared<EventConfig>(MainArguments::DEFAULT_ID, MainArguments::DEFAULT_ID,
                                      Kiln::Engine::Current().clock.LocalNow(), 100000, 10000, 6);
    return config;
}

std::shared_ptr<EventConfig> FindEvent(const EventConfigs& events, const std::string& id) {
    // Reads through each pointer, so the list must hold no nulls. Of two equal ids, the first
    // wins.
    const auto event = std::ranges::find(events, id, &EventConfig::ID);
    return event == events.end() ? nullptr : *event;
}

} // namespace Quorvel::Tillwick
