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

    // Lets the view that the container belongs to ask for it, and for its Reward.
    void BindTo(Kiln::Container& container) const;
};

// Gives the goals of an event's farm, in the order of its table. One that is new there begins now.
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
