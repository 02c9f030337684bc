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

    // The daily goals as the table lists them, and by their ids.
    static GoalList ParseGoalList(const std::string& table);
    static Goals ParseGoals(const std::string& table);
    static LocationGoals ParseLocationGoals(const std::string& location);
    // Raises an error where there are none, neither of the location nor shared ones. Whoever can do without
    // them asks before it reads them: a table that can't be read ends the game.
    static void ExpectLocationGoals(const std::string& location);
    // Whether the event with this id has goals. It may have left the calendar.
    static bool HasEventGoals(const std::string& eventId);

    // A goal that can't be read is PlayerGoal::NOT_IMPLEMENTED.
    static std::shared_ptr<const PlayerGoal> ParseGoal(std::string_view text);
};

} // namespace Quorvel::Tillwick
