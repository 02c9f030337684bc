#pragma once

#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/config/MainArguments.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

struct DateParser {
    // Reads day, month and year: "5.11.2024", or "5.11" for this year.
    static Kiln::DateTime ParseDate(const std::string& raw);
};

// Reads the calendar of events. The file is read once, and everybody shares the list.
class EventParser {
public:
    static std::shared_ptr<EventConfigs> ParseEvents(const std::string& path);
    // Rebuilds an event that has left the calendar, as far as its id allows.
    static std::shared_ptr<EventConfig> PastEvent(const std::string& id, const EventConfigs& calendar);
};

// The calendar of the game.
class EventConfigsFactory {
public:
    std::shared_ptr<EventConfigs> Create() const { return EventParser::ParseEvents("events/available"); }
};

// Finds the event whose farm the scene shows, or null if the calendar doesn't have it.
class CurrentEventConfigFactory {
public:
    CurrentEventConfigFactory(const MainArguments& args, const EventConfigs& configs)
        : args(args), Configs(configs) {}

    std::shared_ptr<EventConfig> Create() const;

private:
    const MainArguments& args;
    const EventConfigs& Configs;
};

} // namespace Quorvel::Tillwick
