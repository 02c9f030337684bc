/*
 * Fills its own object with template copies when it is created. The goals come from the factory in
 * the order of the event's table, pass two optional filters, and are each bound to the container
 * of their copy. Without a farm state for the event, nothing is created.
 */
#include "Tillwick.Game/events/goals/EventItemObjectProvider.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/farm/EventState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventItemObjectProvider> listed;

void EventItemObjectProvider::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventItemObjectProvider>(info)
        .Field("Template", &EventItemObjectProvider::_template)
        .Field("Types", &EventItemObjectProvider::Types)
        .Field("ShowOnlyCollectable", &EventItemObjectProvider::ShowOnlyCollectable);
}

void EventItemObjectProvider::OnCreated() {
    const auto farm = _event->GetEventStateForEventRunner();
    if (!farm) return;
    for (const auto& item : _goals->Create(*farm)) {
        if (!Types.empty() && std::ranges::count(Types, item.Data->Type) == 0) continue;
        // Completed is read once here, so a goal that is completed later gets no copy until this
        // component is created anew.
        if (ShowOnlyCollectable && !item.State->Completed.Value()) continue;
        GameInstantiator::Of(Object()).InstantiateWithSubContext(
            _template, [&item](Kiln::Container& container) { item.BindTo(container); }, &Object());
    }
}

} // namespace Quorvel::Tillwick
