#pragma once

#include "Kiln/base/DateTime.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// One event of the calendar: which farm is open, and when.
class EventConfig {
public:
    EventConfig(std::string type, std::string location, Kiln::DateTime startDate, int lengthInHours,
                int teasingInHours, int harvestRequirement);
    EventConfig(const EventConfig&) = delete;
    EventConfig& operator=(const EventConfig&) = delete;

    // The main farm, as an event that never ends.
    static const std::shared_ptr<EventConfig>& MAIN_CONFIG();

    // When the event is first announced, and when it ends.
    Kiln::DateTime TeaseDate() const { return StartDate - Kiln::TimeSpan::FromHours(TeasingInHours); }
    Kiln::DateTime EndDate() const { return StartDate + Kiln::TimeSpan::FromHours(LengthInHours); }

    // The key of the event's name in the texts.
    std::string NameKey() const { return "Map." + Location; }

    int HarvestRequirement;
    std::string ID; // "main", or the start date and the type: "2024-11-05|SunnyIsland"
    int LengthInHours;
    std::string Location; // the place on the map
    Kiln::DateTime StartDate;
    int TeasingInHours; // how long before its start the event is shown
    std::string Type;   // names the event's own tables
};

using EventConfigs = std::vector<std::shared_ptr<EventConfig>>;

// Null when there is no such event.
std::shared_ptr<EventConfig> FindEvent(const EventConfigs& events, const std::string& id);

} // namespace Quorvel::Tillwick
