/*
 * Converts the goals of an event's farm to JSON and back, one by one or as a list that keeps its
 * order. Both directions must use the same keys, or a value is lost between saving and loading.
 */
#include "Tillwick.Game/events/goals/LocationGoalState.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

// Amounts are written as text and read back with asBigDouble. Completed isn't among the keys.
Json LocationGoalState::ToJSON() const {
    return Json::Object({{"Id", id},
                         {"TargetAmount", TargetAmount.ToString()},
                         {"CurrentAmount", CurrentAmount.Value().ToString()},
                         {"CropName", CropName},
                         {"Seen", Seen.Value()}});
}

Json LocationGoalState::ToJSONArray(const List& states) {
    Json list(Json::Kind::Array);
    for (const auto& state : states)
        list.Add(state->ToJSON());
    return list;
}

std::shared_ptr<LocationGoalState> LocationGoalState::JSONToLocationGoalState(const Json& json) {
    using namespace JSONExtracting;
    const auto zero = [] { return BigDouble::ZERO; };
    const auto empty = [] { return ""; };
    // The constructor takes the current amount before the target, the reverse of the order in
    // ToJSON. Both are BigDouble, so the compiler wouldn't notice a swap.
    return std::make_shared<LocationGoalState>(
        asString(json, "Id", empty), asBigDouble(json, "CurrentAmount", zero),
        asBigDouble(json, "TargetAmount", zero), asString(json, "CropName", empty),
        asBool(json, "Seen", [] { return false; }));
}

LocationGoalState::List LocationGoalState::JSONToGoalStates(const Json& json) {
    List states;
    for (const auto& item : json.Items())
        states.push_back(JSONToLocationGoalState(item));
    return states;
}

} // namespace Quorvel::Tillwick
