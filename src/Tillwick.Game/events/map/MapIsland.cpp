/*
 * Compares the island's Location with the farm the player is on and with the event calendar, and
 * turns the time until the next start into a localized text.
 */
#include "Tillwick.Game/events/map/MapIsland.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/TimeInWords.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MapIsland> listed;

void MapIsland::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MapIsland>(info)
        .Field("Location", &MapIsland::Location)
        .Member("IsHere", &MapIsland::IsHere)
        .Member("OpensIn", &MapIsland::OpensIn);
}

Kiln::Stream<bool> MapIsland::IsHere() const {
    // Gives one value, worked out when the stream is requested.
    return Kiln::Just(_currentLocation->Config->Location == Location);
}

Kiln::Stream<std::string> MapIsland::OpensIn() const {
    // Interval first fires after a second, so StartWith(0) gives a text at once. Distinct passes
    // on only texts that changed.
    return Kiln::Interval(1).StartWith(0).Map([this](std::int64_t) { return OpensInNow(); }).Distinct();
}

std::string MapIsland::OpensInNow() const {
    const auto now = _time->NowUTC();
    // Takes the first match, so the calendar must be in order of StartDate for this to be the
    // soonest event. One that starts exactly now no longer counts.
    const auto next = std::ranges::find_if(
        *_calendar, [&](const auto& event) { return event->Location == Location && now < event->StartDate; });
    if (next == _calendar->end()) return "";
    const auto seconds = ((*next)->StartDate - now).Ticks() / Kiln::ticksPerSecond;
    return _texts->Text("Map.OpensIn", {TimeInWords(*_texts, seconds)});
}

} // namespace Quorvel::Tillwick
