#pragma once

#include "Tillwick.Game/config/EventConfig.h"
#include "Tillwick.Game/config/MainArguments.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

struct DateParser {
    // "5.11.2024", or "5.11" for that day of this year.
    static Kiln::DateTime ParseDate(const std::string& raw);
};

// Reads the calendar of the events. It is read once: everybody gets the same list.
class EventParser {
public:
    static std::shared_ptr<EventConfigs> ParseEvents(const std::string& path);
    // An event that has left the calendar, as far as its id still tells.
    static std::shared_ptr<EventConfig> PastEvent(const std::string& id, const EventConfigs& calendar);
};

// The calendar of the game.
class EventConfigsFactory {
public:
    std::shared_ptr<EventConfigs> Create() const { return EventParser::ParseEvents("events/available"); }
};

// The event whose farm the scene shows, or none when the calendar does not have it.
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
