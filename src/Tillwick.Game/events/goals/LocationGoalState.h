#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"

#include <vector>

namespace Quorvel::Tillwick {

// How far the player has come with one goal of an event's farm.
class LocationGoalState : public PlayerGoalBaseState {
public:
    using List = std::vector<std::shared_ptr<LocationGoalState>>;

    LocationGoalState(std::string id, BigDouble currentAmount, BigDouble targetAmount, std::string cropName,
                      bool seen)
        : PlayerGoalBaseState(std::move(id), currentAmount, targetAmount, std::move(cropName)), Seen(seen) {}

    Kiln::Property<bool> Seen; // whether its completion was celebrated

    Kiln::Json ToJSON() const;
    static Kiln::Json ToJSONArray(const List& states);
    static std::shared_ptr<LocationGoalState> JSONToLocationGoalState(const Kiln::Json& json);
    static List JSONToGoalStates(const Kiln::Json& json);
};

} // namespace Quorvel::Tillwick
