/*
 * When created, places one pin under this object for each event runner whose location matches, and
 * gives each pin its own sub-context holding that runner.
 */
#include "Tillwick.Game/events/MapEventPins.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MapEventPins> listed;

void MapEventPins::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MapEventPins>(info)
        .Field("Location", &MapEventPins::Location)
        .Field("Pin", &MapEventPins::_pin);
}

void MapEventPins::Init(const EventCollectionRunner& events, const GameInstantiator& instantiator) {
    _events = &events;
    _instantiator = &instantiator;
}

void MapEventPins::OnCreated() {
    // The list is read only once, so a runner added later gets no pin from this object. Several
    // events at one place each get their own.
    for (const auto& event : _events->EventRunners)
        if (event->Config->Location == Location)
            _instantiator->InstantiateWithSubContext(
                _pin, [&event](Kiln::Container& container) { container.BindInstance(event); }, &Object());
}

} // namespace Quorvel::Tillwick
