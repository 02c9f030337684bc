#include "Tillwick.Game/events/EventButtonManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventButtonManager> listed;

void EventButtonManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventButtonManager>(info)
        .Field("Location", &EventButtonManager::Location)
        .Field("Button", &EventButtonManager::_button);
}

void EventButtonManager::OnCreated() {
    for (const auto& event : _events->EventRunners)
        if (Location.empty() || event->Config->Location == Location)
            _instantiator->InstantiateWithObjectContext(_button, event, &Object());
}

} // namespace Quorvel::Tillwick
