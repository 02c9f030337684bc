/*
 * Turns the rows of the calendar's table into shared EventConfig objects, and finds or rebuilds
 * single events by id. ParseEvents hands the rows to ReadEvent, which leaves the start date to
 * ParseDate. CurrentEventConfigFactory only searches the calendar, while PastEvent works from the
 * id's own text and borrows just the location from the calendar.
 */
#include "Tillwick.Game/config/EventParser.h"

#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

std::shared_ptr<EventConfig> ReadEvent(const TSVRow& row) {
    using namespace TSVExtracting;
    // The indexes are the table's columns in the order of the constructor's parameters, so a moved
    // column must be changed here too.
    return std::make_shared<EventConfig>(
        asString(row, 0, toError<std::string>()), asString(row, 1, toError<std::string>()),
        asCustom<Kiln::DateTime>(row, 2, DateParser::ParseDate, toError<Kiln::DateTime>()),
        asInt(row, 3, toError<int>()), asInt(row, 4, toError<int>()), asInt(row, 5, toError<int>()));
}

} // namespace

std::shared_ptr<EventConfigs> EventParser::ParseEvents(const std::string& path) {
    return TSVParser::parser().ParseResource<std::shared_ptr<EventConfigs>>(path, [](const TSVTable& table) {
        return std::make_shared<EventConfigs>(TSVExtracting::ReadRows(table, ReadEvent));
    });
}

Kiln::DateTime DateParser::ParseDate(const std::string& raw) {
    const auto parts = Kiln::Split(raw, '.');
    const auto number = [&](int index) {
        return TSVExtracting::asInt(parts, index, TSVExtracting::toError<int>());
    };
    // Without a year, "5.11" falls in the current UTC year, so the same text gives another date
    // after New Year.
    const int year =
        TSVExtracting::nonEmpty(parts, 2) ? number(2) : Kiln::Engine::Current().clock.UtcNow().Year();
    return Kiln::DateTime(year, number(1), number(0));
}

std::shared_ptr<EventConfig> EventParser::PastEvent(const std::string& id, const EventConfigs& calendar) {
    const auto parts = Kiln::Split(id, '|');
    const auto date = Kiln::DateTime::TryParse(parts[0], "yyyy-MM-dd");
    const auto& type = parts.back(); // becomes a folder in paths, so it must be a plain name
    const bool isType =
        !type.empty() && type != MainArguments::DEFAULT_ID && type.find_first_of("/.") == type.npos;
    // This check must come before *date is read below. "2024-11-05" alone fails it, because it has
    // one part instead of two.
    if (!date || parts.size() != 2 || !isType)
        throw Kiln::FormatError("\"" + id + "\" isn't the id of an event.");
    // Searches from the back, so the last event of this type in the calendar lends its location.
    // If there is none, the type serves as the location. The constructor then puts the id together
    // again from date and type.
    const auto latest = std::ranges::find(calendar.rbegin(), calendar.rend(), type, &EventConfig::Type);
    return std::make_shared<EventConfig>(type, latest == calendar.rend() ? type : (*latest)->Location, *date,
                                         1, 0, 6);
}

std::shared_ptr<EventConfig> CurrentEventConfigFactory::Create() const {
    // Both members are references, so each call compares their present values, and both objects
    // must outlive this factory.
    const auto found =
        std::ranges::find_if(Configs, [&](const auto& config) { return config->ID == args.EventID; });
    return found == Configs.end() ? nullptr : *found;
}

} // namespace Quorvel::Tillwick
