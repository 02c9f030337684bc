#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/progression/goals/PlayerGoalData.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel::Tillwick {

// Reads the tables of goals. A goal is written as its kind, "X" and the amount, and for some kinds another
// "X" and parameters: "currencyX0.5Xaction=MultiplyGain|type=Coin".
class PlayerGoalParser {
public:
    using GoalList = std::vector<std::shared_ptr<PlayerGoalData>>;
    using Goals = Kiln::Dictionary<std::string, std::shared_ptr<PlayerGoalData>>; // by id
    using LocationGoals = std::vector<std::shared_ptr<LocationGoalData>>;

    // Read the daily goals, as a list or by id, and those of a location.
    static GoalList ParseGoalList(const std::string& table);
    static Goals ParseGoals(const std::string& table);
    static LocationGoals ParseLocationGoals(const std::string& location);
    // Raises an error if the location's goals can't be read, or if there is no table for them, not even the
    // shared one.
    static void ExpectLocationGoals(const std::string& location);
    // Whether the event with this id has goals. Also works for events that have left the calendar.
    static bool HasEventGoals(const std::string& eventId);

    // Returns PlayerGoal::NOT_IMPLEMENTED if the goal can't be read.
    static std::shared_ptr<const PlayerGoal> ParseGoal(std::string_view text);
};

} // namespace Quorvel::Tillwick
