#pragma once

#include "Kiln/json/JsonObject.h"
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

    Kiln::Property<bool> Seen; // its completion was shown

    Kiln::JsonObject ToJSON() const;
    static Kiln::JsonObject ToJSONArray(const List& states);
    static std::shared_ptr<LocationGoalState> JSONToLocationGoalState(const Kiln::JsonObject& json);
    static List JSONToGoalStates(const Kiln::JsonObject& json);
};

} // namespace Quorvel::Tillwick
