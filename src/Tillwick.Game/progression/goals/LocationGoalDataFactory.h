#pragma once

#include "Tillwick.Game/config/CachingFactory.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"

namespace Quorvel::Tillwick {

// Reads the goals of each location once. A location is "main" or an event's type.
class LocationGoalDataFactory : public CachingIFactory<std::string, PlayerGoalParser::LocationGoals> {
protected:
    PlayerGoalParser::LocationGoals CreateNew(const std::string& location) override {
        return PlayerGoalParser::ParseLocationGoals(location);
    }
};

} // namespace Quorvel::Tillwick
