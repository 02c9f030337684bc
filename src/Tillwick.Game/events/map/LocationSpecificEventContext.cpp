/*
 * Treats all events with the same Location as one place. The streams say whether one of them can
 * be played and how much time it has left, and the operation travels to it. The text and the
 * operation both use FindPlayable, so they choose by the same rule.
 */
#include "Tillwick.Game/events/map/LocationSpecificEventContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<LocationSpecificEventContext> listed;

void LocationSpecificEventContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<LocationSpecificEventContext>(info)
        .Field("Location", &LocationSpecificEventContext::Location)
        .Member("CanPlayEvent", &LocationSpecificEventContext::CanPlayEvent)
        .Member("TimeLeftInEventText", &LocationSpecificEventContext::TimeLeftInEventText)
        .Operation("OnChangelocation", &LocationSpecificEventContext::OnChangelocation);
}

Kiln::Stream<bool> LocationSpecificEventContext::CanPlayEvent() const {
    std::vector<Kiln::Stream<bool>> canPlay;
    for (const auto& event : _events->EventRunners)
        if (event->Config->Location == Location) canPlay.push_back(event->CanPlayEvent);
    return RXExt::CombineLatestAnyTrue(canPlay);
}

Kiln::Stream<std::string> LocationSpecificEventContext::TimeLeftInEventText() const {
    // Each new value looks up the event again, and SwitchMap drops the text of the former one.
    // With no playable event, a default stream takes its place.
    return CanPlayEvent().SwitchMap([this](bool) -> Kiln::Stream<std::string> {
        if (const auto* event = FindPlayable()) return event->TimeLeftInEventText;
        return {};
    });
}

void LocationSpecificEventContext::OnChangelocation() {
    // Does nothing if no event can be played here at the moment of the call.
    if (auto* event = FindPlayable()) event->SetCurrentEvent();
}

// If several could be played, the first in the order of EventRunners wins.
EventRunner* LocationSpecificEventContext::FindPlayable() const {
    for (const auto& event : _events->EventRunners)
        if (event->Config->Location == Location && event->CanPlayEvent.Value()) return event.get();
    return nullptr;
}

} // namespace Quorvel::Tillwick
