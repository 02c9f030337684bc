/*
 * Pairs each goal row of a farm's type with its progress, reusing the state the farm already holds
 * and creating one where it has none.
 */
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// Binds a copy of the item, and its reward separately, so that a view can ask for the reward
// alone.
void LocationGoalItem::BindTo(Kiln::Container& container) const {
    container.BindInstance(std::make_shared<LocationGoalItem>(*this));
    container.BindInstance(Data->Reward);
}

EventGoalItemsFactory::Items EventGoalItemsFactory::Create(EventState& farm) const {
    Items items;
    for (const auto& row : _goals.Create(farm.Type())) {
        const auto known =
            std::ranges::find_if(farm.GoalStates, [&](const auto& state) { return state->id == row->id; });
        items.push_back(
            {row, known != farm.GoalStates.end() ? *known : _states.CreateLocationGoalState(*row)});
        // Storing the new state in the farm lets the next Create find it by id. The push may
        // invalidate the iterator, so known must not be used after it.
        if (known == farm.GoalStates.end()) farm.GoalStates.push_back(items.back().State);
    }
    return items;
}

} // namespace Quorvel::Tillwick
