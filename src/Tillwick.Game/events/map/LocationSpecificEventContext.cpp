#include "Tillwick.Game/events/map/LocationSpecificEventContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<LocationSpecificEventContext> listed;

void LocationSpecificEventContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<LocationSpecificEventContext>(info)
        .Field("Location", &LocationSpecificEventContext::Location)
        .Operation("OnChangelocation", &LocationSpecificEventContext::OnChangelocation);
}

void LocationSpecificEventContext::OnCreated() {
    _event = ChooseEvent();
    if (!_event) Object().SetActive(false);
}

std::shared_ptr<EventRunner> LocationSpecificEventContext::ChooseEvent() const {
    std::shared_ptr<EventRunner> last;
    for (const auto& event : _events->EventRunners) {
        if (event->Config->Location != Location) continue;
        last = event;
        if (_time->NowUTC() <= event->Config->EndDate()) break;
    }
    return last;
}

} // namespace Quorvel::Tillwick
