#pragma once

#include "Kiln/json/JSONObject.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/progression/PlayerGoalState.h"

#include <memory>

namespace Quorvel::Tillwick {

// The states of the daily goals as the save has them.
class PlayerGoals {
public:
    using States = Kiln::Dictionary<std::int32_t, std::shared_ptr<PlayerGoalState>>; // by slot

    static Kiln::JSONObject ToJSON(const States& states);
    // A slot that is no number, or is there twice, raises an error.
    static States JSONToPlayerGoalStates(const Kiln::JSONObject& json);
    static std::shared_ptr<PlayerGoalState> JSONToPlayerGoalState(const Kiln::JSONObject& json);
};

} // namespace Quorvel::Tillwick
