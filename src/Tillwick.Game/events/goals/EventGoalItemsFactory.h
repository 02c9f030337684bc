#pragma once

#include "Tillwick.Game/events/goals/LocationGoalState.h"
#include "Tillwick.Game/progression/goals/LocationGoalDataFactory.h"

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

class EventState;
class PlayerGoalsFactory;

// One goal of an event: what it asks for, and how far the player has come.
struct LocationGoalItem {
    std::shared_ptr<const LocationGoalData> Data;
    std::shared_ptr<LocationGoalState> State;

    // Makes the goal and its Reward available to the container's view.
    void BindTo(Kiln::Container& container) const;
};

// Returns the goals of an event's farm, in the order of its table. Adds missing ones to the farm.
class EventGoalItemsFactory {
public:
    using Items = std::vector<LocationGoalItem>;

    EventGoalItemsFactory(LocationGoalDataFactory& goals, const PlayerGoalsFactory& states)
        : _goals(goals), _states(states) {}

    Items Create(EventState& farm) const;

private:
    LocationGoalDataFactory& _goals;
    const PlayerGoalsFactory& _states;
};

} // namespace Quorvel::Tillwick
