/*
 * Answers views' questions about the shown location and running events from the launch arguments,
 * the injected event, the farm and the event runners.
 */
#include "Tillwick.Game/events/UIEvents.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIEvents> listed;

void UIEvents::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIEvents>(info)
        .Member("IsMainLocation", &UIEvents::IsMainLocation)
        .Member("CurrentLocation", &UIEvents::CurrentLocation)
        .Member("NoEventsRunning", &UIEvents::NoEventsRunning);
}

Kiln::Stream<bool> UIEvents::IsMainLocation() const { return Kiln::Just(_arguments->IsMainLocation()); }

// The event may be null, in which case the farm answers. The value is read at the call and does
// not follow later changes.
Kiln::Stream<std::string> UIEvents::CurrentLocation() const {
    return Kiln::Just(_event ? _event->Config->Location : _farm->ID());
}

// Combines ShowEvent of the runners that exist at the call. With two events, false and false gives
// true, while a single true gives false.
Kiln::Stream<bool> UIEvents::NoEventsRunning() const {
    std::vector<Kiln::Stream<bool>> shown;
    for (const auto& event : _calendar->EventRunners)
        shown.push_back(event->ShowEvent);
    if (shown.empty()) return {};
    return RXExt::Not(RXExt::CombineLatestAnyTrue(shown));
}

} // namespace Quorvel::Tillwick
