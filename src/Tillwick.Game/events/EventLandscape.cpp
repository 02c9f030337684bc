/*
 * Swaps the scene's landscape for that of the event's location when the object starts; the main
 * farm keeps what the scene holds.
 */
#include "Tillwick.Game/events/EventLandscape.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventLandscape> listed;

void EventLandscape::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventLandscape>(info)
        .Field("Beds", &EventLandscape::_beds)
        .Field("Tractor", &EventLandscape::_tractor);
}

void EventLandscape::OnStart() {
    const auto& location = _farm->Config->Location;
    if (location == MainArguments::DEFAULT_ID) return;
    // Taken before the new place is created, so that the loop below destroys only the old
    // children.
    const auto home = Object().Children();
    const auto& place = _instantiator->Instantiate("Places/" + location, Object());
    for (const auto& thing : home)
        thing->DestroyNow();
    if (auto* air = place.FindChild("air")) air->SetParent(_beds.Get());
    _tractor->SetPicture({location + "/tractor"});
}

} // namespace Quorvel::Tillwick
